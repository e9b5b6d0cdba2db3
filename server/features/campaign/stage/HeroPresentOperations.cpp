// Heroes who join the player in the campaign, one after the other. Their state is in "stagePresenInfo": present id to
// {received}.
#include "database/DataReader.h"
#include "server/core/Operations.h"
#include "server/features/campaign/stage/Campaign.h"
#include "server/player/Conditions.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"

namespace {

Value findCurrentPresent(const Record& player) {
  for (const auto& [id, present] : DataReader::getDataTable("StageHeroPresent").entries())
    if (!player.get({"stagePresenInfo", id, "received"}).isOn()) return present;
  return {};
}

// Tells the game of the next hero who can join, if that is unlocked. The game introduces a hero when it first hears of
// them.
void announcePresent(Record& player) {
  const Value present = findCurrentPresent(player);
  if (present && Conditions::isUnlocked(player, present["unlock"].text()))
    player.update({"stagePresenInfo", present["Id"].text(), "received"}, false);
}

Value takePresent(Call& call) {
  const Value& present = call.record("StageHeroPresent", "presentId");
  const RecordPath received{"stagePresenInfo", present["Id"].text(), "received"};
  call.require(!call.player.get(received).isOn(), GS_TAKEN_ALREADY);
  call.require(findCurrentPresent(call.player)["Id"] == present["Id"], GS_NOT_OPEN);
  Conditions::requireUnlocked(call.player, present["unlock"].text());
  call.require(Campaign::isPassed(call.player, present["Point"].text()), GS_NOT_DONE);
  call.player.set(received, true);
  announcePresent(call.player);
  return Value::map({{"rewards", Payout::giveOrRefuse(call.player, present["Reward"])}});
}

}  // namespace

extern const Operations kHeroPresentOperations =
    Operations().on(10415, takePresent).on(Players::kChanged, "stages", announcePresent);
