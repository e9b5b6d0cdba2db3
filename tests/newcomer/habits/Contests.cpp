// Where the newcomer meets other players: the cards of the arena hub, the world map and the pageant.
#include "qel/gameplay/contests/arena/controller/ArenaSystem.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/map/WOFMap.h"
#include "qel/gameplay/contests/wof/view/map/WOFMapWidget.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"

namespace {

constexpr int kFreeArenaFights = 5;
constexpr int kNoTerritoryLeft = 52713;

Node* findArenaButton(Newcomer& me, ptrdiff_t rival, std::string_view button) {
  return me.findAt(StringFormat("page.scrollnode.{}.btn_panel.{}", rival, button));
}

// Fights the next rival above until a defeat, and then sweeps a rival below with the challenges that are left.
void fightInArena(Newcomer& me) {
  me.closePopups();
  if (!me.tapIf("topnode.btn_embattle")) return;
  habits::lineUp(me);
  bool isRising = true;
  for (int fights = 0; fights < kFreeArenaFights; ++fights) {
    const auto& rivals = me.system<ArenaSystem>().getChallengeRecord().enemyList;
    const auto own = std::ranges::find(rivals, me.rid(), &ArenaOppoRecord::rid);
    const auto rank = own->rank;
    Node* sweep = findArenaButton(me, own - rivals.begin() + 1, "wipebtn");
    Node* button = isRising || !sweep ? findArenaButton(me, own - rivals.begin() - 1, "pkbtn") : sweep;
    if (!button) break;
    me.act(*button);
    // In a season with three teams, a screen shows them before the fight.
    me.act("btn_fight");
    me.goBackTo("ArenaView");
    isRising = std::ranges::find(rivals, me.rid(), &ArenaOppoRecord::rid)->rank < rank;
  }
  me.tap("buttons.btn_award");
  for (int tab = 1; me.tapIf(StringFormat("tabs.tab_{}", tab)); ++tab) me.actOnAll("Button_get");
}

void fightToTheResult(Newcomer& me) {
  me.waitUntil([&] { return me.sees("btn_continue"); }, 120);
  me.noteDeed();
  me.tap("btn_continue");
}

void fightAFriend(Newcomer& me) {
  me.closePopups();

  me.tap("tabs.friend");
  me.wait(1);
  // While no friend is online, a club member is invited.
  if (!me.sees("list.btn_invite")) me.tap("tab_panel.club");
  if (!me.act("list.btn_invite")) return;
  me.wait(10);
  me.tap("btn_embattle");
  habits::lineUp(me);
  me.tap("btn_start");
  fightToTheResult(me);
}

void playOnLadder(Newcomer& me) {
  me.closePopups();
  if (!me.tapIf("btn_challange")) return;
  // The test lets time pass in long steps, which look like a slow connection.
  if (me.isOn("RTPVPNetTipsView")) me.tap("btn_match");
  me.waitFor("ladderBanpickView");
  me.pickToTheEnd();
  me.waitFor("ladderEmbattleView");
  me.tap("button_embattle");
  me.tap("button_battle");
  fightToTheResult(me);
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

// Returns where the cells that border on the newcomer's land lie on the screen, without those near its edges.
std::vector<Vec2> listCellsToTake(Newcomer& me) {
  const WOFSystem& world = me.system<WOFSystem>();

  std::vector<Vec2> places;
  for (int x = 0; x < 16; ++x)
    for (int y = 0; y < 16; ++y) {
      const WOFCell cell{x, y};
      if (world.getMapData().isOwn(cell) || world.getAroundMapGrid(me.rid(), cell).empty()) continue;
      const Vec2 place =
          world.getInjector()->getInstance<WOFMapWidget>()->getLayers().grids->getWorldPixelByLogic(cell);
      if (Rect{250, 150, 640, 360}.contains(place)) places.push_back(place);
    }
  return places;
}

void marchOnWorldMap(Newcomer& me) {
  me.uncover("btn_tech");
  me.tap("btn_tech");
  me.tap("techs.Attack");
  me.act("btn_upgrade");
  me.goBackTo("wofSingleMainView");
  me.mayBeTold(kNoTerritoryLeft);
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
      {"arena.realTime", fightAFriend, "friendBattle"},
      {"arena.realTime", playOnLadder, "ladder", "RTPK_System"},
      {"arena.clubArena", fightInClubArena},
      {"arena.tournament", enterTournament},
      {"arena.peak", fightForPeak},
      {"worldMap", marchOnWorldMap},
      {"pageant", cheerInPageant},
  };
}
