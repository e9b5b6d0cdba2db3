// Tests turns, judge rules, substitutes, combo effects and statistics.
#include <gmock/gmock.h>

#include "foundation/Json.h"
#include "qel/battle/core/records/CommonBattleStatist.h"
#include "tests/qel/battle/core/TestBattle.h"

using testing::ElementsAre;
using testing::SizeIs;

namespace {

std::vector<NewTurnRecord> turnsOf(const TestBattle& battle) {
  std::vector<NewTurnRecord> turns;
  for (int frame = 0; frame <= battle.recorder.getTotalFrames(); ++frame)
    for (const auto& event : battle.recorder.allRecordsAtFrame(frame))
      if (event.name == NewTurnRecord::kEvent) turns.push_back(fromValue<NewTurnRecord>(event.data));
  return turns;
}

void addAttack(TestBattle& battle) {
  battle.library.skill("attack").action("main", 400).at(0, [](ActionEnv& env) {
    env.applyHPDamage(env.target(), {.val = 100});
  });
  for (Side side : {kBattleSideA, kBattleSideB}) battle.dataOf(side).skills.regular = testSkill("attack");
}

}  // namespace

// ---- turns

TEST(TurnBasedBattle, GivesEachSideACombo) {
  TestBattle battle;
  battle.setup.mode = "TurnBased";
  battle.b.energy = {.base = 4000, .capacity = 10000, .speed = 500};
  battle.b.comboCD = 5000;  // delays nothing, since the rival's turn comes in between
  addAttack(battle);
  battle.run(1700);
  // The side with more energy begins, and gets the energy of four seconds.
  EXPECT_EQ(battle.logic().getPlayerB().getEnergy(), 6000);
  const OperationArgs left{.actor = battle.left().getName()}, right{.actor = battle.right().getName()};
  EXPECT_EQ(battle.send(kBattleSideA, "RegularAction", left), "NotYourTurn");

  // Time stands still while a player thinks.
  const int64_t time = battle.logic().getLogicTime();
  battle.run(5000);
  EXPECT_EQ(battle.logic().getLogicTime(), time);
  EXPECT_EQ(battle.send(kBattleSideB, "RegularAction", right), "");
  EXPECT_EQ(battle.send(kBattleSideB, "RegularAction", right), "");
  EXPECT_EQ(battle.send(kBattleSideB, "RegularAction", right), "StruckEnough");
  battle.run(2000);
  EXPECT_EQ(battle.left().getHealth().getHp(), 800);
  EXPECT_EQ(battle.send(kBattleSideB, "RegularAction", right), "NotYourTurn");
  EXPECT_EQ(battle.send(kBattleSideA, "RegularAction", left), "");
  battle.run(2000);

  std::string order;
  for (const NewTurnRecord& turn : turnsOf(battle)) order += turn.player + std::to_string(turn.round) + " ";
  EXPECT_EQ(order, "b1 a1 b2 ");
  EXPECT_EQ(battle.send(kBattleSideB, "RegularAction", right), "");
}

TEST(TurnBasedBattle, GoesOnAndEndsWhenNobodyPlays) {
  TestBattle battle;
  battle.setup.mode = "TurnBased";
  battle.setup.timeLimit = 60;
  addAttack(battle);
  battle.dataOf(kBattleSideB).skills.regular.reset();  // side B can do nothing, so its turns pass at once
  battle.run(20000);
  EXPECT_THAT(turnsOf(battle), SizeIs(3));
  battle.run(60000);
  ASSERT_TRUE(battle.logic().getBattleResult());
  EXPECT_EQ(battle.logic().getBattleResult()->reason, "TIMED_OUT");
}

// ---- judge rules

struct RuleCase {
  const char* name;
  const char* rule;
  BattleResult expected;  // after side B's first fighter, a "BOSS", has died
};

class JudgeRuleTest : public testing::TestWithParam<RuleCase> {};

TEST_P(JudgeRuleTest, DecidesTheBattle) {
  TestBattle battle(2);
  battle.setup.timeLimit = 5;
  battle.setup.judgeRules = {parseJson(GetParam().rule)};
  battle.dataOf(kBattleSideB, 1).tags = {"BOSS"};
  battle.b.isComputer = true;
  battle.b.waves.push_back({.formation = {{1, testFighter("late")}}});
  battle.b.waves[1].formation[0].fighter.tags = {"GUARD"};
  battle.library.skill("card").action("main", 100);
  battle.dataOf(kBattleSideB, 1).skills.cards = {testSkill("card", 1000)};
  addAttack(battle);
  battle.dataOf(kBattleSideB, 1).hp = 50;
  battle.run(1500);
  ASSERT_FALSE(battle.logic().getBattleResult());
  battle.run(1500);
  const FinishRecord* result = battle.logic().getBattleResult();
  EXPECT_EQ(result ? result->result : kBattleUndecided, GetParam().expected);
  battle.run(5000);
  ASSERT_TRUE(battle.logic().getBattleResult());
}

INSTANTIATE_TEST_SUITE_P(
    Battle, JudgeRuleTest,
    testing::Values(
        RuleCase{"TheBossIsDead", R"({"type":"KILL","side":"SideA","args":["BOSS"]})", kBattleSideAWin},
        RuleCase{"SomeAreStillToCome", R"({"type":"KILL","side":"SideA","args":["BOSS","GUARD"]})", kBattleUndecided},
        RuleCase{"NoCardsAreLeft", R"({"type":"NOCARDS","side":"SideA"})", kBattleSideAWin},
        RuleCase{"TheOtherSideIsMeant", R"({"type":"KILL","side":"SideB","args":["BOSS"]})", kBattleUndecided}),
    [](const auto& info) { return std::string(info.param.name); });

TEST(JudgeRule, WhoHoldsOutWins) {
  TestBattle battle;
  battle.setup.timeLimit = 2;
  battle.setup.judgeRules = {parseJson(R"({"type":"TIMEOUT","side":"SideA"})")};
  battle.left().getHealth().setHp(1);
  battle.run();
  EXPECT_EQ(battle.logic().getBattleResult()->result, kBattleSideAWin);
}

// ---- substitutes

TEST(Substitutes, EnterOneAfterTheOther) {
  TestBattle battle;
  battle.a.fighterCapacity = 3;
  battle.a.spawnFirstCD = 3000;
  battle.a.spawnCD = 5000;
  battle.a.candidates = {testFighter("s1"), testFighter("s2"), testFighter("s3")};
  battle.library.skill("debut").action("main", 300).at(0, [](ActionEnv& env) {
    env.applyHPDamage(env.target(), {.val = 10});
  });
  battle.a.candidates[1].skills.debut = testSkill("debut");
  auto enter = [&](const char* id, int idx, int cellNo) {
    return battle.send(kBattleSideA, "SpawnUnit", {.id = Name::of(id), .idx = idx, .cellNo = cellNo});
  };
  battle.run(2000);
  EXPECT_EQ(enter("s1", 1, 2), "InCoolDown");
  battle.run(1000);
  EXPECT_EQ(enter("s1", 1, 1), "CellTaken");
  EXPECT_EQ(enter("s1", 1, 9), "CellTaken");
  EXPECT_EQ(enter("s3", 3, 2), "CardGone");
  EXPECT_EQ(enter("s2", 2, 5), "");
  battle.run(500);
  EXPECT_EQ(battle.left(5).getId(), "s2");
  EXPECT_EQ(battle.right().getHealth().getHp(), 990);
  EXPECT_EQ(enter("s3", 2, 2), "InCoolDown");
  battle.run(5000);
  EXPECT_EQ(enter("s3", 2, 2), "");  // s3 has moved to the free slot
  battle.run(5000);
  EXPECT_EQ(enter("s1", 1, 3), "TeamComplete");
}

// Skills call fighters by `spawnSubstitute`. The cell that is asked for here is taken already.
TEST(Substitutes, ACalledFighterTakesTheFirstFreeCellUpToTheLast) {
  TestBattle battle(4);
  const auto call = [&](const char* id) {
    const BattleFighter* unit =
        battle.context().formationSystem->spawnSubstitute(battle.logic().getPlayer(kBattleSideA), testFighter(id), 2);
    return unit ? unit->getCell() : 0;
  };
  EXPECT_EQ(call("c1"), 5);
  EXPECT_EQ(call("c2"), 6);
  EXPECT_EQ(call("c3"), 0);
}

// ---- combo effects

TEST(ComboEffects, TheLongestRowOfCostsCountsAndEachOnce) {
  TestBattle battle(3);
  battle.a.energy = {.base = 20000, .capacity = 20000};
  for (const char* effect : {"one", "three"}) battle.library.skill(effect).action("main", 100);
  battle.library.skill("card").action("main", 300);
  for (int cell : {1, 2, 3})
    battle.dataOf(kBattleSideA, cell).skills.cards = {testSkill("card", cell == 2 ? 2000 : 1000)};
  battle.a.comboEffectRules = {{"ONE", {1}, testSkill("one"), {}}, {"THREE", {1, 2, 1}, testSkill("three"), {}}};
  battle.run(1600);
  for (int cell : {1, 2, 3})
    EXPECT_EQ(battle.send(kBattleSideA, "UseCard", {.actor = battle.left(cell).getName(), .idx = 1}), "");
  battle.run(3000);
  std::vector<std::string> fired;
  for (const auto& record : battle.recordsOf<ComboEffectRecord>(battle.logic().getPlayerA()))
    fired.push_back(record.ruleId);
  EXPECT_THAT(fired, ElementsAre("ONE", "THREE"));
}

// ---- statistics

TEST(BattleStatistics, TellWhatEachPlayerDid) {
  TestBattle battle(2);
  CommonBattleStatist statist;
  addAttack(battle);
  battle.dataOf(kBattleSideB).hp = 150;
  battle.dataOf(kBattleSideB).accessories = {parseJson(R"({"hpRatio":0,"type":1,"id":5})"),
                                             parseJson(R"({"hpRatio":0,"type":1,"id":5,"count":3})"),
                                             parseJson(R"({"hpRatio":0,"type":1})")};
  battle.library.skill("card").action("main", 500);
  battle.dataOf(kBattleSideA, 2).skills.cards = {testSkill("card", 1000)};
  battle.waitingSimulator().setBattleStatist(&statist);
  battle.run(1600);
  battle.send(kBattleSideA, "UseCard", {.actor = battle.left(2).getName(), .idx = 1});
  battle.run(6000);
  battle.send(kBattleSideB, "Leave");
  const Value summary = statist.getSummary();
  const Value &a = summary["players"]["a"], &b = summary["players"]["b"];
  EXPECT_EQ(a["energyCost"].asInt(), 1000);
  EXPECT_EQ(a["unitsTotal"].asInt(), 2);
  EXPECT_EQ(b["unitsDeath"].asInt(), 1);
  EXPECT_GT(a["hurtRaw"].asNumber(), a["hurtEft"].asNumber());  // the last blow was stronger than it had to be
  EXPECT_EQ(writeJson(a["spoils"]), R"([{"type":1,"id":5,"count":4},{"type":1,"count":1}])");
  EXPECT_EQ(summary["units"]["b1"]["hp"].asInt(), 0);
  EXPECT_EQ(summary["duration"].asInt(), battle.logic().getLogicTime() - 1500);
}
