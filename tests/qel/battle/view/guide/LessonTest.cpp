/*
 * Plays a lesson of two operations on the practice screen and checks how the player's taps are
 * judged. begin() must come first in a test: it builds the session, ties the course and the guide
 * to its simulator, opens the screen and waits for the lesson's row. Taps then go in through the
 * view's orders, while the outcome is read from the session's simulator.
 */
#include <gmock/gmock.h>

#include "engine/stage/Stage.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/battle/core/guide/BattleTrainingCourse.h"
#include "qel/battle/session/StageBattleSession.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/cards/BattleOrders.h"
#include "qel/battle/view/field/BattleGroundLayer.h"
#include "qel/battle/view/practice/PracticeBattleMainMediator.h"
#include "qel/battle/view/training/BattleTrainingLayer.h"
#include "qel/rules/HeroTeam.h"
#include "tests/support/GameTest.h"

namespace {

// The id names the operation for later steps, and the inner map says what has to be done:
// ("first", "RegularAction", "H003") asks for a regular action by H003.
Value operation(const char* id, const char* op, const char* hero) {
  return Value::map({{"id", id}, {"op", Value::map({{"op", op}, {"hero", hero}})}});
}
Value expect(const char* type, const char* id) { return Value::map({{"type", type}, {"id", id}}); }

// Plays a lesson with two operations on the practice screen.
class LessonTest : public GameTest {
 protected:
  void begin() {
    battle = make<BattleSceneData>();
    battle->mainView = "practiceBattle";
    battle->session =
        make<StageBattleSession>("M01P01", makePlayerBattleData("r1", "You", {{"H001", 4}, {"H003", 5}}), 1, 1);
    battle->session->buildAll();
    BattleSimulator& simulator = battle->session->getBattleSimulator();
    // The ids given in BeginSection tie the steps together: ShowOpSeq and both ExpectOp steps
    // refer to "first" and "second", so a renamed id has to change in all three places.
    const Value steps = Value::list(
        {Value::map({{"type", "Wait"}, {"events", Value::list({"GoFighting"})}}),
         Value::map({{"type", "BeginSection"},
                     {"operations", Value::list({operation("first", "RegularAction", "H003"),
                                                 operation("second", "RegularAction", "H001")})}}),
         Value::map(
             {{"type", "ShowOpSeq"}, {"seq", Value::list({"first", "second"})}, {"desc", "Two blows in one combo"}}),
         expect("ExpectOp", "first"), expect("ExpectOp", "second"), Value::map({{"type", "EndSection"}})});
    auto course = make<BattleTrainingCourse>(Value::map({{"steps", steps}}));
    course->setTrainee(&simulator.getLogic().getPlayerA());
    guide = make<GuideBattleLogic>(course);
    guide->attachTo(simulator);
    open("practiceBattle", battle->toValue());
    Ref<BaseSceneMediator> scene = game().getInjector()->getInstance<BaseSceneMediator>("activeScene");
    screen = dynamic_cast<PracticeBattleMainMediator*>(scene->getViewMediator(scene->getTopView()));
    while (!node("middle.training").child("row")) step(0.1);
  }
  // Takes the positive cell from the team list and negates it for the lookup: tapHero(5) asks for
  // cell -5, where H003 stands.
  void tapHero(int cell) {
    const BattleViewContext& battle = *screen->getContext();
    battle.get<BattleOrders>()->tapRole(*battle.get<BattleGroundLayer>()->getRoleByCellId(-cell));
  }
  const FinishRecord* result() const { return battle->session->getBattleSimulator().getLogic().getBattleResult(); }

  Ref<BattleSceneData> battle;
  Ref<GuideBattleLogic> guide;
  // Null until begin() has run, and it keeps nothing alive, so use it only while the practice view
  // is open.
  PracticeBattleMainMediator* screen = nullptr;
};

TEST_F(LessonTest, RepeatsUntilThePlayerGetsItRight) {
  begin();
  step(0.5);
  takePicture("LessonShown");
  tapHero(4);  // the wrong hero
  step(0.3);
  takePicture("LessonMissed");
  EXPECT_EQ(text("middle.training.row.txt_words"), "That was something else. Once more!");
  // The combo ends, the rival has a turn, and then the lesson begins anew.
  for (int i = 0; i < 400 && battle->session->getBattleSimulator().getFrame() < 500; ++i) step(0.1);
  // H003 in cell 5 answers "first" and H001 in cell 4 answers "second". The failed try above began
  // with cell 4, which is why it missed.
  tapHero(5);
  step(0.4);
  takePicture("LessonHalf");
  tapHero(4);
  step(0.4);
  // An assertion and not an expectation, because the next line reads through the pointer.
  ASSERT_NE(result(), nullptr);
  EXPECT_EQ(result()->reason, "T:done");
}

TEST_F(LessonTest, AnExpectedOperationIsKnownWithoutItsRow) {
  begin();
  auto* layer = screen->getContext()->get<BattleTrainingLayer>();
  layer->hideOpSequence();
  // The operation travels inside the expectation itself, so its id "new" can be matched although
  // no section declared it and the sequence is hidden. An operation that doesn't match yields an
  // empty id.
  layer->expectOperation(Value::map({{"id", "new"}, {"op", Value::map({{"op", "RefreshCards"}})}, {"timeout", 900}}));
  EXPECT_EQ(layer->matchOperation("RefreshCards", {}), "new");
  EXPECT_EQ(layer->matchOperation("UseCard", {}), "");
}

}  // namespace
