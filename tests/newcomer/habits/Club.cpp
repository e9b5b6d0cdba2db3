// The newcomer joins a club of the townsfolk, and visits its houses.
#include "qel/gameplay/clubs/clubWar/controller/ClubWarSystem.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

constexpr int kAllHaveFought = 52104, kChooseFreshHeroes = 900006;

void joinClub(Newcomer& me) {
  if (me.act("btn_any")) me.wait(15);
}

// Opens the card of a club member, and that of another club.
void lookRound(Newcomer& me) {
  me.tap("tabs.tab_2");
  me.tap("open");
  me.closePopups();
  me.tap("tabs.tab_5");
  me.tap("ranking.list.*");
  me.noteDeed();
}

void donate(Newcomer& me) {
  me.tap("btn_donate");
  me.act("cards.0.btn_all");
}

void train(Newcomer& me) {
  if (me.tapIf("own.choose")) me.act("btn_choose");
}

void fightBoss(Newcomer& me) {
  // Each hero fights once a day, and the guide may have sent them all.
  for (const int refusal : {kAllHaveFought, kChooseFreshHeroes}) me.mayBeTold(refusal);
  me.tap("bottom.btn_team");
  habits::lineUp(me);
  if (me.tapIf("bottom.btn_challenge") && me.hasPopup()) me.act("btn_challenge");
  me.goBackTo("ClubBossView");
  me.tap("btn_rewards");
  me.act("btn_take");
}

// Opens one treasure pack after the other, as they fall.
void openTreasure(Newcomer& me) {
  if (!me.act("button_open")) return;
  do me.wait(6);
  while (me.tapIf("btn_continue"));
  me.tapAt({80, 300});
  me.wait(2);
  me.act("btn_take");
}

// Plays one round of a run, with the first card on offer.
void playAutoChess(Newcomer& me) {
  me.closePopups();
  if (!me.isOn("BattleChessReadyView")) me.tapIf("btn_challenge");
  me.wait(1.5);
  if (!me.isOn("BattleChessReadyView")) return;
  if (me.tapIf("cards.pos*.face")) me.act("buy_panel.btn_buy");
  if (me.tapIf("hand.place")) me.act("table.slots");
  me.act("btn_fight");
  me.wait(7);
}

// Makes the moves of a match that its guide shows. Going home then gives the match up.
void tryChessMatch(Newcomer& me) {
  if (me.hasSeenGuide("battleChessPvp")) return;
  me.closePopups();
  me.tap("btn_pvp");
  me.goBackTo("BattleChessPvpMainView");
  me.act("btn_match");
  me.waitFor("BattleChessPvpFightView", 60);
  me.wait(5);
}

// Takes a seat in a fort, and attacks a fort of the rival's within reach.
void goToWar(Newcomer& me) {
  if (!me.tapIf("bottom.btn_team")) return;
  // The team can't be changed while the newcomer holds a seat.
  if (me.isOn("ClubWarTeamView")) habits::lineUp(me);
  ClubWarSystem& wars = me.system<ClubWarSystem>();
  const auto visitFort = [&](std::string_view button, const Callback<bool(const std::string&)>& fits) {
    for (const std::string& id : ConfigReader::getKeysOfTable("ClubBattleFort")) {
      if (!wars.getClubWar().isInReach(id) || !fits(id)) continue;
      me.tap("forts." + id);
      me.act(button);
      return me.goBackTo("ClubWarView");
    }
  };
  visitFort("btn_station", [&](const std::string& id) { return wars.checkStation(id) == 0; });
  visitFort("btn_attack", [&](const std::string& id) {
    return wars.getClubWar().getFort(id).side == ClubWarRules::getRival(wars.getClubWar().getOwnSide());
  });
}

void followDuel(Newcomer& me) {
  me.tap("title_2.plate");
  me.closePopups();
  me.tap("btn_report");
  me.closePopups();
  me.act("btn_rank");
}

}  // namespace

Habits habits::ofClub() {
  return {
      {"club", joinClub},
      {"club.hall", lookRound},
      {"club.donation", donate},
      {"club.training", train},
      {"club.boss", fightBoss},
      {"club.treasure", openTreasure},
      {"club.games", playAutoChess},
      {"club.games", tryChessMatch, "chessMatch"},
      {"club.war", goToWar},
      {"club.duel", followDuel},
  };
}
