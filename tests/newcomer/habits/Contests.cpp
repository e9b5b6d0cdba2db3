// Where he meets other players: the cards of the arena hub, the world map and the pageant.
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapWidget.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

constexpr int kFreeArenaFights = 5;

void fightInArena(Newcomer& me) {
  me.closePopups();
  if (!me.tapIf("topnode.btn_embattle")) return;
  habits::lineUp(me);
  for (int fights = 0; fights < kFreeArenaFights; ++fights) {
    me.goBackTo("ArenaView");
    const std::vector<Node*> rivals = me.findAll("pkbtn");
    if (rivals.empty() || !me.act(*rivals.back())) break;
    me.tapIf("btn_fight");
  }
  me.goBackTo("ArenaView");
  me.tap("buttons.btn_award");
  me.act("onekeygetbtn");
}

void playOnLadder(Newcomer& me) {
  me.closePopups();
  if (!me.isOpen("RTPK_System") || !me.tapIf("btn_challange")) return;
  // His long steps of time look like a slow connection.
  if (me.isOn("RTPVPNetTipsView")) me.tap("btn_match");
  me.waitFor("ladderBanpickView");
  me.pickToTheEnd();
  me.waitFor("ladderEmbattleView");
  me.tap("button_embattle");
  me.tap("button_battle");
  me.waitUntil([&] { return me.sees("btn_continue"); }, 120);
  me.noteDeed();
  me.tap("btn_continue");
}

void fightInClubArena(Newcomer& me) {
  me.closePopups();
  me.tapIf("rivals.1.btn_challenge");
  if (me.find("button_battle")) habits::lineUpAndFight(me);
}

void enterTournament(Newcomer& me) {
  me.act("btn_apply");
  me.goBackTo("ZyvFightMainView");
  me.tap("tabs.tab_2");
  me.act("btn_all");
}

void fightForPeak(Newcomer& me) {
  me.closePopups();
  if (!me.tapIf("btn_match") || !me.isOn("PeakBattleTeamView")) return;
  me.waitUntil([&] { return me.sees("button_battle"); });
  habits::lineUpAndFight(me);
}

// Those in the middle of the screen that border on his land.
std::vector<Vec2> listCellsToTake(Newcomer& me) {
  const WOFSystem& world = me.system<WOFSystem>();
  const std::string& owner = world.getCurrentWOFGame().getWOFPlayer().getId();
  std::vector<Vec2> places;
  for (int x = 0; x < 16; ++x)
    for (int y = 0; y < 16; ++y) {
      const WOFCell cell{x, y};
      if (world.getMapData().isOwn(cell) || world.getAroundMapGrid(owner, cell).empty()) continue;
      const Vec2 place = world.getInjector()->getInstance<WOFMapWidget>()->getLayers().grids->getWorldPixelByLogic(cell);
      if (Rect{250, 150, 640, 360}.contains(place)) places.push_back(place);
    }
  return places;
}

void marchOnWorldMap(Newcomer& me) {
  me.waitFor("wofSingleMainView");
  me.tap("btn_tech");
  me.tap("techs.Attack");
  me.act("btn_upgrade");
  me.goBackTo("wofSingleMainView");
  for (const Vec2 place : listCellsToTake(me)) {
    me.tapAt(place);
    me.wait(0.5);
    if (!me.tapIf("buttons.btn_attack")) continue;
    me.tap("startOff_select.list.*");
    me.act("btn_go");
    return;
  }
}

void cheerInPageant(Newcomer& me) {
  me.tap("main.contest");
  me.act("panel_button.btn_reward");
  if (!me.tapIf("btn_present")) return;
  me.act("btn_roses");
  me.act("btn_give");
}

}  // namespace

Habits habits::ofContests() {
  return {
      {"arena.arena", fightInArena},
      {"arena.realTime", playOnLadder},
      {"arena.clubArena", fightInClubArena},
      {"arena.tournament", enterTournament},
      {"arena.peak", fightForPeak},
      {"worldMap", marchOnWorldMap},
      {"pageant", cheerInPageant},
  };
}
