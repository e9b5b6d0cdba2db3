#include "qel/gameplay/contests/tournament/view/popups/ZyvPlayInfoMediator.h"

#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvParts.h"

void ZyvPlayInfoMediator::enterWithData(const Value& data) {
  const ZyvFightPlayer player(data["zyvPlayer"]);
  bindFrame(Strings::get(data["isMe"].isOn() ? "ZyvFight_OwnCard" : "ZyvFight_Entrant"));
  ZyvParts::showHead(child("main.card.head"), player);
  setText("main.card.txt_name", player.getNickName());
  setText("main.card.txt_club", player.getClubName().empty() ? Strings::get("Rank_Text3") : player.getClubName());
  setText("main.card.txt_record", ZyvParts::describeRecord(player.getWinCount(), player.getLoseCount()));
  setText("main.card.txt_combat", Strings::get("ZyvFight_CombatIs", {{"combat", player.getCombatSum()}}));
  for (int round = 1; round <= ZyvFight::kLastRound; ++round) {
    Node* place = getView()->child("main.round_" + std::to_string(round));
    if (!place) continue;
    const Value& team = player.getTeamOfRound(round);
    place->setText("txt_round", ZyvFightSystem::getRoundText(round));
    ZyvParts::showMark(place->child("mark"), team["win"].asInt32(-1));
    for (int index = 0; Node* slot = place->child("hero_" + std::to_string(index + 1)); ++index)
      ZyvParts::showHero(slot, team["heroes"][index]);
  }
}
