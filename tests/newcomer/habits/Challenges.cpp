// The cards of the challenge hub.
#include "qel/gameplay/challenges/stagePractice/controller/StagePracticeSystem.h"
#include "qel/gameplay/challenges/stagePractice/model/StagePracticePoint.h"
#include "tests/newcomer/Habit.h"
#include "tests/newcomer/Newcomer.h"
#include "tests/qel/gameplay/challenges/Lessons.h"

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

// The lessons; the puzzles are beyond him.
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

void fightSpecialStages(Newcomer& me) {
  for (int tab = 1; me.tapIf(StringFormat("tabs.tab_{}", tab)); ++tab) {
    for (int fights = 0; fights < 2 && me.actOnLast("points.btn_fight"); ++fights) me.goBackTo("SpStageView");
    me.goBackTo("SpStageView");
    me.openBoxes();
  }
}

// False after a defeat.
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
  // The floors that he has mastered, with one tap.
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
    // The free boxes; then the ways on show.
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
      {"challenge.practice", practise},         {"challenge.special", fightSpecialStages},
      {"challenge.tower", climbTower},          {"challenge.equipment", fightForEquipment},
      {"challenge.teamBattle", fightWithATeam}, {"challenge.secret", fightSecretStage},
  };
}
