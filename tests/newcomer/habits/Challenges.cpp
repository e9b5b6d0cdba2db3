// What the newcomer does at the cards of the challenge hub.
#include "foundation/Json.h"
#include "qel/gameplay/challenges/stagePractice/controller/StagePracticeSystem.h"
#include "qel/gameplay/challenges/stagePractice/model/StagePracticePoint.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"
#include "tests/qel/gameplay/challenges/Lessons.h"
#include "tests/support/Dragging.h"

namespace {

void takeLesson(Newcomer& me, const std::vector<LessonMove>& moves) {
  me.tap("btn_start");
  me.act("btn_sure");
  for (const LessonMove& move : moves) {
    me.waitUntil([&] { return move.isAskedFor(); });
    me.wait(0.4);
    move.play(dynamic_cast<BattleMainMediator&>(*me.getScreen()));
    me.waitUntil([&] { return !me.isOn("practiceBattle") || !move.isAskedFor(); });
  }
  me.waitFor("StagePracticeView");
}

// Drags heroes to their places. Both maps lead from the place to the hero's id.
void arrange(Newcomer& me, const Value& present, const Value& wanted) {
  constexpr Vec2 kOffTheBoard{600, 545};
  for (const auto& [place, heroId] : present.entries())
    if (!wanted.has(place)) me.drag("board_1.pos_" + place, kOffTheBoard);
  for (const auto& [place, heroId] : wanted.entries()) {
    const std::string head = StringFormat("heroes.list.{}", heroId.text());
    if (present[place] != heroId && me.scrollTo("heroes.list", head))
      me.drag(head, gripOf(*me.find("board_1.pos_" + place)));
  }
}

// Fights with the team that stands there already, which loses, and then with the right one.
void solvePuzzle(Newcomer& me, const StagePracticePoint& point) {
  const Value present = point.getTeam()["waves"][0];
  for (const Value& team : {present, parseJson(kPuzzleTeams.at(point.getId()))}) {
    me.tap("points." + point.getId());
    me.tap("btn_start");
    me.tapIf("btn_sure");
    me.uncover("button_battle");
    arrange(me, present, team);
    me.act("button_battle");
    me.waitFor("practiceBattle");
    if (!dynamic_cast<BattleMainMediator&>(*me.getScreen()).isAuto()) me.tap("btn_auto");
    me.waitFor("StagePracticeView", 300);
  }
}

void practise(Newcomer& me) {
  for (const auto& [id, moves] : kLessonMoves) {
    if (me.system<StagePracticeSystem>().getPoint(id).getPassed()) continue;
    me.tap("points." + id);
    takeLesson(me, moves);
    me.tap("points." + id);
    me.actOnAll("point.btn_take");
  }
  me.openBoxes();
}

// Solves one puzzle a day.
void solvePuzzles(Newcomer& me) {
  for (const auto& [id, team] : kPuzzleTeams) {
    const StagePracticePoint& point = me.system<StagePracticeSystem>().getPoint(id);
    if (point.getPassed() || point.isLock()) continue;
    solvePuzzle(me, point);
    me.tap("points." + id);
    me.actOnAll("point.btn_take");
    return me.openBoxes();
  }
}

void fightSpecialStages(Newcomer& me) {
  for (int tab = 1; me.tapIf(StringFormat("tabs.tab_{}", tab)); ++tab) {
    for (int fights = 0; fights < 2 && me.actOnLast("points.btn_fight"); ++fights) me.goBackTo("SpStageView");
    me.goBackTo("SpStageView");
    me.openBoxes();
  }
}

// Plays the next floor. Returns false after a defeat.
bool takeFloor(Newcomer& me) {
  const std::string floor = me.read("curfloor.txt");
  me.tap("floors.touch");
  if (me.isOn("TowerEnemyView")) {
    me.tapIf("btn_fill");
    me.tap("enemies.enemy1");
    me.act("button_battle");
  } else if (me.isOn("TowerBuffView")) {
    me.tap("btn_next");
    me.tapIf("btn_sure");
  }
  me.goBackTo("TowerMainView");
  me.wait(2.5);
  me.closePopups();
  return me.read("curfloor.txt") != floor;
}

void climbTower(Newcomer& me) {
  if (me.isOn("TowerAdView")) me.leave();
  // One tap climbs the floors that the newcomer has mastered.
  if (me.hasPopup()) me.tapIf("btn_sure");
  for (int pages = 0; pages < 20 && me.isOn("TowerOneKeyView") && me.tapIf("btn_next"); ++pages) me.tapIf("btn_sure");
  me.closePopups();
  if (!me.isOn("TowerMainView")) return;
  while (me.sees("floors.touch") && takeFloor(me)) {
  }
  me.goBackTo("TowerMainView");
  me.tap("btn_reward");
  me.openBoxes();
}

void fightForEquipment(Newcomer& me) {
  for (int fights = 0; fights < 2 && me.isOn("EquipStageMainView"); ++fights) {
    me.tap("btn_enter");
    me.actOnLast("btn_challenge.button");
    if (!me.find("button_battle")) return;
    habits::lineUpAndFight(me);
  }
}

void fightWithATeam(Newcomer& me) {
  me.tapIf("rivals.btn_create");
  me.tapIf("btn_choose");
  me.tapIf("btn_call");
  me.wait(15);
  me.tap("btn_challenge");
  for (int stage = 0; stage < 3 && me.find("button_battle"); ++stage) {
    habits::lineUpAndFight(me);
    if (!me.isOn("teamBattleWinView")) break;
    me.wait(3);
    // After a win, the free boxes are opened first. Then the buttons to go on or to leave appear.
    for (int box = 1; !me.sees("btn_continue") && !me.sees("btn_exit"); ++box) {
      me.tap(StringFormat("boxes.{}.touch", box));
      me.wait(1);
    }
    me.tapIf("btn_continue") || me.tapIf("btn_exit");
    me.waitUntil([&] { return !me.isOn("teamBattleWinView"); });
    me.wait(1);
  }
}

void fightSecretStage(Newcomer& me) {
  if (!me.tapIf("point.btn_team")) return;
  habits::lineUpAndFight(me);
}

}  // namespace

Habits habits::ofChallenges() {
  return {
      {"challenge.practice", practise},           {"challenge.practice", solvePuzzles, "puzzles"},
      {"challenge.special", fightSpecialStages},  {"challenge.tower", climbTower},
      {"challenge.equipment", fightForEquipment}, {"challenge.teamBattle", fightWithATeam},
      {"challenge.secret", fightSecretStage},
  };
}
