/*
 * Fights whole battles with the real tables and checks what comes of them: the result, the summary
 * for the server and the inputs that each side made. A session is made from team data and seeds,
 * `buildAll` has to come before its simulator is used, and `step` is called until it returns
 * false. Where only the start matters, the tests stop after one or two steps. The last tests apply
 * a `StageCast` to a wave or to the rules of a stage, mostly without a battle.
 */
#include <gmock/gmock.h>

#include "database/DataReader.h"
#include "foundation/Json.h"
#include "qel/battle/core/logic/CommonBattleLogic.h"
#include "qel/battle/session/ClubBossBattleSession.h"
#include "qel/battle/session/RobotPlayerBuilder.h"
#include "qel/battle/session/StageBattleSession.h"
#include "qel/battle/session/TeamsBattleSession.h"
#include "qel/battle/session/challenge/ScaledBattleSessions.h"
#include "qel/rules/HeroTeam.h"

namespace {

using testing::ElementsAre;

// The battle is built but not begun, so a test can still change it, such as by turning off
// automatic play. The two seeds are the same.
Ref<StageBattleSession> begin(const char* pointId, const std::vector<HeroInTeam>& team, uint64_t seed) {
  auto session = make<StageBattleSession>(pointId, makePlayerBattleData("r1", "You", team), seed, seed);
  session->buildAll();
  return session;
}

// Fights the battle to its end. Returns how many operations of this kind the participant has made.
int64_t countInputs(DualPlayerBattleSession& session, size_t participant, std::string_view operation) {
  // The history is complete only once the battle has ended, so it is read after the loop.
  while (session.getBattleSimulator().step()) {
  }
  const Name player = session.getParticipantPlayers()[participant]->getName();
  return std::ranges::count_if(
      session.getBattleSimulator().getInputManager().getHistory(),
      [&](const BattleInput& input) { return input.player == player && input.operation.text() == operation; });
}

// Three heroes with a place and two without, who are substitutes. Some tests count on the total of
// five.
const std::vector<HeroInTeam> kTeam = {{"H001", 4}, {"H003", 5}, {"H006", 1}, {"H007"}, {"H008"}};

}  // namespace

// A new player's first battle explains itself over two turns. So it has to last that long, and to be won.
TEST(StageBattle, TheFirstOneLastsTwoTurnsAndIsWon) {
  // One seed could be luck, so both promises have to hold for each of 30.
  for (uint64_t seed = 1; seed <= 30; ++seed) {
    auto session = begin("M01P01", {{"H001", 4}, {"H003", 5}}, seed);
    while (session->getBattleSimulator().step()) {
    }
    const Value& summary = session->getResultSummary();
    EXPECT_GE(summary["statist"]["round"].asInt(), 2) << "seed " << seed;
    EXPECT_EQ(summary["winners"][0].asText(), "r1") << "seed " << seed;
  }
}

TEST(StageBattle, TellsTheServerWhatHappened) {
  auto session = begin("M01P03", kTeam, 1);
  while (session->getBattleSimulator().step()) {
  }
  const Value& summary = session->getResultSummary();
  EXPECT_EQ(summary["result"].asInt(), kBattleSideAWin);
  EXPECT_FALSE(summary["opData"].empty());
  // All five heroes are listed, the two substitutes included.
  EXPECT_EQ(summary["teamsInfo"]["r1"].size(), 5U);
  // Fighters who never entered the field count too.
  EXPECT_EQ(summary["statist"]["players"]["r1"]["unitsTotal"].asInt(), 5);
  // The computer's side goes by the name "player2" here.
  EXPECT_EQ(summary["statist"]["players"]["player2"]["unitsTotal"].asInt(), 6);
}

TEST(StageBattle, ItsSeedsTellTheWholeBattle) {
  for (const char* pointId : {"M01P02", "M01P04"}) {
    // Makes a new session for each call, so two calls share nothing but the point, the team and
    // the seed.
    auto fight = [pointId](uint64_t seed) {
      auto session = begin(pointId, kTeam, seed);
      while (session->getBattleSimulator().step()) {
      }
      return session->getBattleSimulator().getChecksum();
    };
    EXPECT_EQ(fight(5), fight(5));
    // Without this, a checksum that ignored the course of the battle would pass the line above.
    EXPECT_NE(fight(5), fight(6));
  }
}

TEST(StageBattle, WaitsForAPlayerWhoPlaysHimself) {
  // The enemy of M05P08 plays by rules for its cards.
  for (const char* pointId : {"M01P02", "M05P08"}) {
    SCOPED_TRACE(pointId);
    auto session = begin(pointId, kTeam, 1);
    // Unpacks exactly two participants, the player first.
    const auto [player, computer] = session->getParticipantPlayers();
    // Has to come before the first step, or automatic play could already have made an input.
    session->getAIStrategyForPlayer(*player)->setIsEnabled(false);
    for (int frames = 0; frames < 1200; ++frames) session->getBattleSimulator().step();
    bool hasComputerPlayed = false;
    for (const BattleInput& input : session->getBattleSimulator().getInputManager().getHistory()) {
      // With automatic play off and no input filed by the test, nothing may appear in the player's
      // name. The computer has to go on playing, which shows that the battle itself hasn't
      // stalled.
      EXPECT_NE(input.player, player->getName());
      hasComputerPlayed |= input.player == computer->getName();
    }
    EXPECT_TRUE(hasComputerPlayed);
  }
}

TEST(StageBattle, AClubsBossUsesHisUniqueSkillThoughOneTeamBarelyHurtsHim) {
  const auto session = make<ClubBossBattleSession>(
      ClubBossBattleSession::BossInfo{.bossHpMax = 900000, .bossHp = 900000, .stageId = "ClubBoss4"},
      makePlayerBattleData("r1", "You", kTeam), 1, 1);
  session->buildAll();
  // Participant 1 is the boss's side. The test asks for at least one use and not for a number,
  // which would depend on the course of the battle.
  EXPECT_GT(countInputs(*session, 1, "ExertUnique"), 0);
}

// Two heroes kill weakened enemies in one blow. They mustn't take the health that a whole club shares, or a day's best
// score, that way.
TEST(StageBattle, ExecutionsSpareBossesAndThoseWhoseHealthIsScored) {
  const Value team = makePlayerBattleData("r1", "You", kTeam);
  // Builds the session it is given and returns one flag for each enemy on the field, in the order
  // of the cells. The length of the list is therefore checked as well.
  const auto listSpared = [](const Ref<DualPlayerBattleSession>& session) {
    session->buildAll();
    session->getBattleSimulator().step();  // the waves enter
    std::vector<bool> spared;
    for (const BattleFighter& enemy : session->getParticipantPlayers()[1]->getFightersInCellsOrder())
      spared.push_back(enemy.isMarked("H007NOKILL"));
    return spared;
  };
  EXPECT_THAT(listSpared(make<ClubBossBattleSession>(
                  ClubBossBattleSession::BossInfo{.bossHpMax = 1, .bossHp = 1, .stageId = "ClubBoss4"}, team, 1, 1)),
              ElementsAre(true));
  // Only the first of the four is spared here. In the resource battle below, all six are.
  EXPECT_THAT(listSpared(make<StageBattleSession>("M01P04", team, 1, 1)), ElementsAre(true, false, false, false));
  EXPECT_THAT(listSpared(make<ResourceBattleSession>(
                  Value::map({{"stageId", "Gold"}, {"pointId", "SpGold_1"}, {"playerData", team}}))),
              ElementsAre(true, true, true, true, true, true));
}

TEST(TeamsBattle, SubstitutesTakeThePlacesOfTheFallen) {
  // No seeds or rules are given, so the defaults of `Match` apply.
  const auto session = make<TeamsBattleSession>(TeamsBattleSession::Match{
      .battleConfigId = "Battle_Pvp",
      .player1 = makePlayerBattleData("r1", "You", kTeam),
      .player2 = makePlayerBattleData("r2", "They", {{"H002", 4}, {"H005", 5}, {"H023"}, {"H039"}})});
  session->buildAll();
  // The second team has two substitutes, H023 and H039, and both have to be sent in, each by an
  // input of its own.
  EXPECT_EQ(countInputs(*session, 1, "SpawnUnit"), 2);
}

TEST(StageBattle, ItsGroundHasRulesOfItsOwn) {
  const Value team = makePlayerBattleData("r1", "You", kTeam), rivals = makePlayerBattleData("r2", "They", kTeam);
  // "Env_StartShield" is in this list twice. The shield of 100 expected below is for the list as
  // it stands.
  auto session = make<TeamsBattleSession>(TeamsBattleSession::Match{
      .battleConfigId = "Battle_Pvp",
      .stage = {.environments = parseJson(R"(["Env_StartShield", "Env_RealTime1", "Env_StartShield"])")},
      .player1 = team,
      .player2 = rivals});
  session->buildAll();
  BattleSimulator& simulator = session->getBattleSimulator();
  // The shields are looked at after the second step, not right after building.
  for (int frame = 0; frame < 2; ++frame) simulator.step();
  for (const BattlePlayer* player : session->getParticipantPlayers())
    for (const BattleFighter& fighter : player->getFightersInCellsOrder())
      EXPECT_EQ(fighter.getHealth().getShield(), 100) << fighter.getId();
  try {
    // `FAIL` returns from the test and isn't caught below, so the handler sees only what the
    // config throws.
    BattleConfig("Battle_Pvp", {.environments = Value::list({"Env_Nowhere"})}).makeSetup(1);
    FAIL() << "an environment that doesn't exist was accepted";
  } catch (const std::exception& problem) {
    EXPECT_STREQ(problem.what(), "No environment config:Env_Nowhere");
  }
}

TEST(StageBattle, ScriptsLearnThePointsRecommendedCombat) {
  EXPECT_EQ(begin("M01P03", kTeam, 1)->getParticipantPlayers()[0]->getData().recommendCombat,
            DataReader::requireDataByNameIdAndKey("StagePoint", "M01P03", "CombatValue").asNumber());
}

TEST(StageCast, DealsItsPartsByPlaceAndAddsCopiesWhileThereIsRoom) {
  // Room for three fighters: with two in the wave, a single copy fits.
  const BattleConfig config("Battle_Stage", {.fieldCapacity = 3});
  auto enemy = [&](const char* id) { return *RobotFighterBuilder().buildFighterData(id, config, 1); };
  // The list has position 3 before 2, which shows below that the parts are dealt by position.
  std::vector<FormationEntry> wave = {{3, enemy("M002")}, {2, enemy("M014")}};
  wave[1].fighter.tags = {"H007NOKILL"};
  StageCast(parseJson(R"({"Cast":[{"as":"E_H023"},{"passives":["S_M014_P"]},{"as":"E_H001"},{"as":"E_H003"}]})"))
      .dealParts(wave, config);

  // The fourth part finds no room and is dropped without an error.
  ASSERT_EQ(wave.size(), 3);
  // Position 2 comes first, so M014 takes the first part and M002 the second. The wave itself is
  // now in this order.
  const FighterData &boss = wave[0].fighter, &second = wave[1].fighter, &copy = wave[2].fighter;
  EXPECT_EQ(boss.model, "Model_H023");
  EXPECT_EQ(boss.skills.unique->proto.text(), "SK_H023_A4_ZERO");
  EXPECT_THAT(boss.tags, testing::IsSupersetOf({Name("H023"), Name("H007NOKILL")}));
  // A part with "as" changes the model, the skills and adds tags, but the health stays that of the
  // enemy who plays it. The tag set before is kept too.
  EXPECT_EQ(boss.hpMax, enemy("M014").hpMax);
  EXPECT_EQ(second.model, "Model_M002");
  EXPECT_EQ(second.skills.passive.size(), 1);
  // The copy gets position 1, the only free one of three.
  EXPECT_EQ(wave[2].pos, 1);
  EXPECT_EQ(copy.model, "Model_H001");
  // The copy is made from the second fighter, M002, whose health it has. It needs an id of its own
  // and doesn't carry the passive skill that the second part gave to M002.
  EXPECT_EQ(copy.hpMax, second.hpMax);
  EXPECT_NE(copy.id, second.id);
  EXPECT_TRUE(copy.skills.passive.empty());
}

TEST(StageCast, AddsEnvironmentsAndReplacesTheRulesOfWinning) {
  const StageCast cast(parseJson(R"({"Environment":["Env_StartShield"],"VictoryConditions":["new"],"TimeLimit":45})"));
  const BattleStageInfo stage{.resultJudgeRules = Value::list({"old"}), .environments = Value::list({"Env_RealTime1"})};
  // The environments add up, 1 + 1 = 2, while the rule "old" is gone. `changeRules` returns the
  // changed stage and leaves `stage` const.
  const BattleSetup setup = BattleConfig("Battle_Stage", cast.changeRules(stage)).makeSetup(1);
  EXPECT_EQ(setup.environments.size(), 2);
  EXPECT_THAT(setup.judgeRules, testing::ElementsAre(Value("new")));
  EXPECT_EQ(setup.timeLimit, 45);
}

TEST(StageCast, EachOfItsPointsCanBeWonWithTheRecommendedCombat) {
  for (const std::string& pointId : DataReader::getKeysOfTable("StageCast")) {
    const Value& point = DataReader::getRecordById("StagePoint", pointId);
    // Casts without a row in StagePoint have no recommended combat to test with.
    if (point.isNothing()) continue;
    std::vector<HeroInTeam> team = kTeam;
    // Raises all five heroes by a level at a time until their combat reaches the point's. The loop
    // ends only because combat grows with the level.
    while (makePlayerBattleData("r1", "You", team)["combat"].asNumber() < point["CombatValue"].asNumber())
      for (HeroInTeam& hero : team) ++hero.level;
    bool isWon = false;
    // One win in ten seeds is enough, and the first one ends the search.
    for (uint64_t seed = 1; seed <= 10 && !isWon; ++seed) {
      auto session = begin(pointId.c_str(), team, seed);
      while (session->getBattleSimulator().step()) {
      }
      isWon = session->getResultSummary()["result"].asInt() == kBattleSideAWin;
    }
    EXPECT_TRUE(isWon) << pointId;
  }
}

TEST(StageCast, NamesOnlyEnemiesAndSkillsThatExist) {
  const BattleConfig config("Battle_Stage");
  for (const std::string& point : DataReader::getKeysOfTable("StageCast")) {
    // A single blank entry gives the first part somebody to go to. Only whether dealing throws is
    // checked, not what the wave looks like afterwards.
    std::vector<FormationEntry> wave(1);
    EXPECT_NO_THROW(StageCast::ofPoint(point).dealParts(wave, config)) << point;
  }
}
