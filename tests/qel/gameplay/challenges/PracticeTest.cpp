#include "engine/nodes/Node.h"
#include "engine/stage/StageProbe.h"
#include "foundation/Format.h"
#include "foundation/Json.h"
#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/cards/BattleOrders.h"
#include "qel/battle/view/combo/ComboDisplay.h"
#include "qel/gameplay/challenges/stagePractice/controller/StagePracticeSystem.h"
#include "qel/gameplay/challenges/stagePractice/model/StagePracticePoint.h"
#include "qel/gameplay/challenges/stagePractice/model/StagePracticeRankList.h"
#include "qel/gameplay/player/setting/model/SettingModel.h"
#include "qel/rules/ResultCode.h"
#include "tests/qel/gameplay/challenges/ChallengeTest.h"
#include "tests/qel/gameplay/challenges/Lessons.h"

namespace {

class PracticeTest : public ChallengeTest {
 protected:
  BattleMainMediator& battle() const {
    return dynamic_cast<BattleMainMediator&>(*scene().getViewMediator(scene().getTopView()));
  }
  const StagePracticePoint& point(std::string_view id) { return system<StagePracticeSystem>().getPoint(id); }
};

class PracticeLessonTest : public PracticeTest, public testing::WithParamInterface<std::string> {};

TEST_P(PracticeLessonTest, IsFollowedByTapsAndBelievedByTheServer) {
  const std::string id = GetParam();
  server->perform([&] { player().set({"stagePractice", "points", id}, Value::map({{"stars", 0}})); });
  logInAgain();
  open("StagePracticeView", Value::map({{"pointId", id}}));
  tap("main.point.btn_start");
  tapAndWait("main.btn_sure");
  ASSERT_TRUE(watchUntil("practiceBattle"));
  for (const LessonMove& move : kLessonMoves.at(id)) {
    ASSERT_TRUE(playUntil([&] { return move.isAskedFor(); })) << move.tile << ' ' << move.heroId;
    step(0.6);
    move.play(battle());
    ASSERT_TRUE(playUntil([&] { return !move.isAskedFor(); })) << move.tile << ' ' << move.heroId;
    // After the last operation, another one comes that isn't asked for. It must not disturb the lesson.
    if (&move == &kLessonMoves.at(id).back()) battle().getContext()->get<BattleOrders>()->exertUnique("H003");
  }
  leaveResult("StagePracticeView");
  EXPECT_TRUE(point(id).hasRedPoint());
}

INSTANTIATE_TEST_SUITE_P(Practice, PracticeLessonTest, testing::Values("Lesson1", "Lesson2", "Lesson3", "Lesson4"),
                         [](const auto& info) { return info.param; });

Value getPuzzleSolution(size_t number) {
  const std::string id = StringFormat("Puzzle{}", number);
  return Value::map(
      {{"pointId", id}, {"team", Value::map({{"waves", Value::list({parseJson(kPuzzleTeams.at(id))})}})}});
}

// Returns how many of ten fights with different luck are won. A player acts at other moments than automatic play, which
// also changes the luck, so a puzzle's outcome must hardly depend on it.
int countWins(Value battle) {
  int wins = 0;
  for (int seed = 1; seed <= 10; ++seed)
    wins += Battles::fight(battle.set("logicSeed", seed).set("dataSeed", seed)).hasWon();
  return wins;
}

TEST_F(PracticeTest, EachPuzzleBeatsItsFirstTeamAndHasASolution) {
  for (size_t number = 1; number <= kPuzzleTeams.size(); ++number) {
    const Value solution = getPuzzleSolution(number), params = Value::map({{"pointId", solution["pointId"]}});
    Value battle = ask(12002, params).data;
    EXPECT_LE(countWins(battle), 3) << "the team that stands there wins puzzle " << number;
    EXPECT_EQ(finish(12003, params, battle).data["pass"], false) << "puzzle " << number;
    EXPECT_EQ(ask(12005, solution).resCode, GS_SUCCESS);
    battle = ask(12002, params).data;
    EXPECT_GE(countWins(battle), 7) << "the right team doesn't win puzzle " << number;
    EXPECT_EQ(finish(12003, params, battle).data["starIds"].size(), 3) << "puzzle " << number;
  }
  logInAgain();
  open("StagePracticeView", Value::map({{"pointId", "Puzzle3"}}));
  tapAndWait("main.boxes.box12");
  EXPECT_EQ(topView(), "getRewardView");
  EXPECT_EQ(ask(12006, server.asked(12006)["params"]).resCode, GS_TAKEN_ALREADY);
}

TEST_F(PracticeTest, APuzzleIsRestartedWonPaidAndRanked) {
  ask(12005, getPuzzleSolution(3));
  logInAgain();
  fightAutomatically(SettingBattleTypes::kPractice);
  enterMode("practice");
  tap("main.point.btn_start");
  tap("main.btn_sure");
  tap("bottom_panel.button_battle");
  ASSERT_TRUE(watchUntil("practiceBattle"));
  step(4);
  const WeakRef<BattleMainMediator> first(&battle());
  tap("right.btn_restart");
  tapAndWait("main.btn_sure");
  ASSERT_TRUE(playUntil([&] { return !first && topView() == "practiceBattle"; })) << screen();
  leaveResult("StagePracticeView");
  EXPECT_FALSE(point("Puzzle4").isLock());
  const int64_t diamonds = count("IR_Diamond");
  tapAndWait("main.point.first.btn_take");
  closeRewards();
  EXPECT_EQ(count("IR_Diamond"), diamonds + 15);
  tapAndWait("main.point.btn_ranks");
  EXPECT_TRUE(isShown("main.page.list.0"));
  EXPECT_TRUE(ask(10902, Value::map({{"pointId", "Puzzle3"}, {"start", 1}, {"end", 20}})).data["pr"]["value"].isOn());
}

TEST_F(PracticeTest, APuzzlesRivalCountsHisComboBesideItsButtonsAndConditions) {
  ask(12005, getPuzzleSolution(3));
  logInAgain();
  system<StagePracticeSystem>().requestBattleBefore("Puzzle3");
  ASSERT_TRUE(watchUntil("practiceBattle"));
  step(4);
  for (int action = 0; action < 3; ++action) battle().getCombo().stepRivals({.n = 128, .hurtrate = 1.35, .feature = 3});
  step(0.5);
  takePicture();
  for (const char* words : {"rivals_combo", "rivals_effects"})
    for (const Ref<Node>& part : node(words).getChildren().front()->getChildren())
      for (const char* other : {"btn_restart", "btn_guide", "row1", "txt_clock"})
        EXPECT_TRUE(!part->isVisible() || part->getWorldBox().intersection(node(other).getWorldBox()).height < 10)
            << words << " over " << other;
}

TEST_F(PracticeTest, Refuses) {
  expectRefusals({
      {"out of turn", 12002, R"({"pointId":"Puzzle4"})", GS_NOT_OPEN},
      {"an own hero", 12005, R"({"pointId":"Puzzle3","team":{"waves":[{"2":"H003","4":"H001"}]}})", GS_WRONG_TEAM},
      {"a fixed hero moved", 12005, R"({"pointId":"Puzzle3","team":{"waves":[{"1":"H003"}]}})", GS_WRONG_TEAM},
      {"a taken reward", 12004, R"({"pointId":"Lesson1","type":"first"})", GS_TAKEN_ALREADY},
      {"stars missing", 12004, R"({"pointId":"Puzzle1","type":"star"})", GS_NOT_DONE},
      {"a map's stars missing", 12006, R"({"mapId":"2"})", GS_NOT_DONE},
  });
  ask(12002, Value::map({{"pointId", "Lesson1"}}));
  const Value unplayed = Value::map({{"result", kBattleSideAWin}, {"opData", Value::list()}});
  EXPECT_NE(ask(12003, Value::map({{"pointId", "Lesson1"}, {"resultData", unplayed}})).resCode, GS_SUCCESS);
}

TEST(PracticeRankListTest, CountsUpToAGapAndLeavesOutImpossibleRanks) {
  StagePracticeRankList list;
  list.synchronize(parseJson(R"({"lb":[{"rank":1,"value":9},{"rank":3},{"rank":0},{"rank":30001}],"pr":{"rank":7}})"),
                   5);
  list.synchronize(parseJson(R"({"lb":[{"rank":1,"nickname":"Ida"}],"pr":0})"), 6);
  EXPECT_EQ(list.getRecordCount(), 1);
  EXPECT_EQ(list.getRecordByRank(1)->getTime(), 9);
  EXPECT_FALSE(list.getRecordByRank(0) || list.getRecordByRank(30001) || list.getDataEnough());
  EXPECT_EQ(list.getSelfRecord()->getRank(), 7);
}

}  // namespace
