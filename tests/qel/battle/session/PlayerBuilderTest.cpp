/*
 * Feeds small JSON records to the builders that turn a side's data into players and fighters, and
 * checks the numbers that come out. `fighterRecord`, `placed` and `playerRecord` nest into the
 * data of a human player, and `build` runs the whole chain on it. The tests of rage, skills and
 * combat skip that chain and hand one record straight to a fighter builder. The last test makes a
 * computer's side from the names of its waves, with a fixed seed for what is drawn.
 */
#include <gmock/gmock.h>

#include "foundation/Json.h"
#include "qel/battle/session/HumanPlayerBuilder.h"
#include "qel/battle/session/RobotPlayerBuilder.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// The entries of `more` are set last and on the top level, so each replaces a whole entry: a
// `rageRules` in `more` keeps nothing of the default one.
Value fighterRecord(const std::string& id, const char* more = "{}") {
  Value record = parseJson(R"({"hp": 900.5, "hpMax": 1000, "atk": 100, "def": 50, "rp": 200, "subRp": 400,
                               "rageRules": {"killing": [50]}, "skills": {}})");
  record.set("id", id);
  const Value fields = parseJson(more);
  for (const Value::Entry& entry : fields.entries()) record.set(entry.key, entry.value);
  return record;
}

Value placed(int pos, Value fighter) { return Value::map({{"pos", pos}, {"fighter", std::move(fighter)}}); }

// Puts all fighters into a single wave. Without `substitutes` the key is left out altogether,
// rather than set to an empty list.
Value playerRecord(std::initializer_list<Value> formation, const Value& substitutes = {}) {
  Value data = Value::map({{"rid", "r1"}, {"nickname", "Ann"}, {"forceRefreshChances", 2}, {"combat", 1500}});
  data.set("waves", Value::list({Value::map({{"formation", Value::list(formation)}})}));
  if (!substitutes.isNothing()) data.set("substitutes", substitutes);
  return data;
}

// The builder gets the address of the local `config`, so the player has to be made before this
// function returns.
std::shared_ptr<const PlayerData> build(const Value& data, const std::string& prefix = "a") {
  const BattleConfig config("Battle_Stage");
  HumanPlayerBuilder builder(data);
  builder.setBattleConfig(&config);
  builder.setFighterIdPrefix(prefix);
  return builder.createBattlePlayer();
}

// Returns "" if the player could be built, so comparing the result with a message also fails when
// nothing was thrown.
std::string problemOf(const Value& data) {
  try {
    build(data);
  } catch (const std::exception& problem) {
    return problem.what();
  }
  return "";
}

}  // namespace

TEST(HumanPlayerBuilder, MakesTheSideThatTheServerDescribes) {
  Value second = fighterRecord("301", R"({"tags": ["HERO"], "model": "Model_A", "sect": "SECT2"})");
  // The positions 5, 2, 3 are not in ascending order, which tells two orders apart below:
  // `formation` keeps the order of this list, while `sectInfo` has position 2 before 5.
  const auto player = build(playerRecord({placed(5, fighterRecord("300", R"({"sect": "SECT1"})")), placed(2, second),
                                          placed(3, fighterRecord("302", R"({"tags": ["HERO"], "model": "Model_B"})"))},
                                         Value::list({fighterRecord("H001")})));
  const WaveData& wave = player->waves[0];
  EXPECT_EQ(player->profile["name"].asText(), "Ann");
  EXPECT_FALSE(player->profile.has("head"));
  EXPECT_EQ(player->forceRefreshChances, 2);
  // Behind the "#" come the prefix, the wave and the place in the list, here the second fighter of
  // wave 1. Substitutes count as wave 0.
  EXPECT_EQ(wave.formation[1].fighter.id, "301#a_1_2");
  EXPECT_EQ(wave.formation[1].fighter.hp, 900);
  EXPECT_EQ(player->candidates[0].id, "H001#a_0_1");
  // A substitute starts with the record's `subRp` of 400, not with its `rp` of 200.
  EXPECT_EQ(player->candidates[0].rp, 400);
  EXPECT_GT(player->spawnCD, 0);
  // The captain is the first fighter with the tag "HERO". "sectInfo" has the school of each position, and the
  // substitute's under position 1.
  EXPECT_EQ(writeJson(wave.postShow),
            R"({"duration":0,"sectInfo":{"2":"SECT2","5":"SECT1","1":"SECT1"},"figure":"Model_A"})");
  EXPECT_EQ(writeJson(player->profile["sectList"]), R"(["SECT2","SECT1","SECT1"])");

  // With an empty prefix the id stays as it is in the record, without a "#" part.
  EXPECT_EQ(build(playerRecord({placed(1, fighterRecord("301"))}), "")->waves[0].formation[0].fighter.id, "301");
  EXPECT_EQ(build(playerRecord({}))->spawnCD, 0);
  EXPECT_EQ(problemOf(Value::map({{"rid", "r1"}})), "Waves data is required!");
  Value broken = fighterRecord("301");
  broken.erase("hpMax");
  EXPECT_THAT(problemOf(playerRecord({placed(1, broken)})), HasSubstr("301"));
}

// ---- fighters

struct RageCase {
  const char* name;
  // The first is for fighters of a wave, the second for substitutes. `{}` leaves the record's own
  // rage as it is.
  PlayerFighterBuilder::RageBase base, baseOfSubstitutes;
  const char* record;
  // 0 stands for a substitute, as in the fighters' ids.
  int wave;
  double expected;
};

class InitialRageTest : public testing::TestWithParam<RageCase> {};

TEST_P(InitialRageTest, ComesFromTheKindOfBattleAndTheRecord) {
  const PlayerFighterBuilder builder({GetParam().base, GetParam().baseOfSubstitutes, {}});
  const Value record = fighterRecord("301", GetParam().record);
  EXPECT_EQ(builder.buildFighterData(record, BattleConfig("Battle_Stage"), GetParam().wave).rp, GetParam().expected);
}

using RageBase = PlayerFighterBuilder::RageBase;
// The record's `rp` is 200. Covering replaces it by 300, adding makes it 500. In wave 0 only the
// substitutes' base counts, so 200 + 50 = 250. In the last case 200 + 300 - 800 = -300, which is
// raised to 0.
INSTANTIATE_TEST_SUITE_P(
    Battle, InitialRageTest,
    testing::Values(RageCase{"ItsOwn", {}, {}, "{}", 1, 200},
                    RageCase{"Covered", {RageBase::kCover, 300}, {}, "{}", 1, 300},
                    RageCase{"Added", {RageBase::kAdd, 300}, {}, "{}", 1, 500},
                    RageCase{"OfASubstitute", {RageBase::kCover, 300}, {RageBase::kAdd, 50}, "{}", 0, 250},
                    RageCase{"NeverBelowNone", {RageBase::kAdd, 300}, {}, R"({"rpAdd": -800})", 1, 0}),
    [](const auto& info) { return std::string(info.param.name); });

TEST(PlayerFighterBuilder, MakesSkillsAndRageRules) {
  PlayerFighterBuilder builder;
  // Drops the cards that cost 2000. Of the three below that is S_H001_2, and the other two keep
  // their order.
  builder.exceptCards(parseJson(R"({"Cost": [2000]})"));
  const FighterData fighter = builder.buildFighterData(
      fighterRecord("H001", R"({"skillRate": 3, "rageRules": {"killing": [50], "second": 10, "comboEnd": [90, -10]},
        "rageRulesAdd": {"killing": [-80], "second": [4, 2]},
        "skills": {"regular": {"id": "S_H001_0", "level": 1},
                   "cards": [{"id": "S_H001_3", "level": 2, "hidden": true}, {"id": "S_H001_2", "level": 1},
                             {"id": "S_H001_1", "level": 9}],
                   "passive": [{"id": "S_H001_P", "level": 1}], "extra": [{"id": "S_H003_P", "level": 1}]}})"),
      BattleConfig("Battle_Stage"), 1);
  ASSERT_EQ(fighter.skills.cards.size(), 2U);
  const SkillData &dear = fighter.skills.cards[0], &cheap = fighter.skills.cards[1];
  EXPECT_EQ(dear.weight, 8);  // the table's weight plus `skillRate`, since this is an "F3" card
  EXPECT_TRUE(dear.hidden && !dear.discardable);
  EXPECT_EQ(cheap.weight, 10);
  EXPECT_DOUBLE_EQ(cheap.args.at("dmgFactor")[1].asNumber(), 1.236);  // six levels beyond the last listed one
  // The `extra` skills follow the record's own passive ones in the same list.
  EXPECT_EQ(fighter.skills.passive[1].id, Name("S_H003_P"));
  // Rules and additions are summed place by place, and missing places count as 0. A bare number is
  // the first place: 10 and [4, 2] give 14, 2, 0. For killing, 50 - 80 = -30 ends as 0, yet the
  // -10 of `comboEnd` in the second place stays negative.
  EXPECT_THAT(fighter.rageRules[RageRule::kKilling], ElementsAre(0, 0, 0));
  EXPECT_THAT(fighter.rageRules[RageRule::kGenPerSecond], ElementsAre(14, 2, 0));
  EXPECT_THAT(fighter.rageRules[RageRule::kComboEnd], ElementsAre(90, -10, 0));
}

struct CombatCase {
  const char* name;
  PvpPlayerFighterBuilder::CombatData combat;
  int wave;
  double expected;
};

class CombatBonusTest : public testing::TestWithParam<CombatCase> {};

TEST_P(CombatBonusTest, RewardsTheStronger) {
  const PvpPlayerFighterBuilder builder({}, GetParam().combat);
  const FighterData fighter =
      builder.buildFighterData(fighterRecord("301"), BattleConfig("Battle_Stage"), GetParam().wave);
  EXPECT_NEAR(fighter.attributes[kAttrHurtrate], GetParam().expected, 1e-9);
  EXPECT_NEAR(fighter.attributes[kAttrUnhurtrate], GetParam().expected, 1e-9);
}

// The lead is taken relative to the rival and multiplied by the first factor: (1500 - 1000) / 1000
// * 0.4 = 0.2. The second factor is the cap, so 8 * 0.4 = 3.2 becomes 0.5. A weaker side loses
// nothing and keeps the 0.1 given apart from the factors. Where lists are given by wave, wave 2
// takes the second items: 0.5 * 0.2 = 0.1.
INSTANTIATE_TEST_SUITE_P(
    Battle, CombatBonusTest,
    testing::Values(CombatCase{"ByHowMuch", {1500, 1000, parseJson("[0.4, 0.5]")}, 1, 0.2},
                    CombatCase{"UpToACap", {9000, 1000, parseJson("[0.4, 0.5]")}, 1, 0.5},
                    CombatCase{"NoMalus", {500, 1000, parseJson("[0.4, 0.5]"), 0.1}, 1, 0.1},
                    CombatCase{"ByWave", {1500, parseJson("[9000, 1000]"), parseJson("[[9, 9], [0.2, 0.5]]")}, 2, 0.1},
                    CombatCase{"NoneWithoutAFactor", {1500, 1000, {}}, 1, 0}),
    [](const auto& info) { return std::string(info.param.name); });

// ---- the computer's side

TEST(RobotPlayerBuilder, DrawsPlacesAndNamesItsFighters) {
  const BattleConfig config("Battle_Stage");
  RobotPlayerBuilder builder({.waves = parseJson(R"(["Army_M01P02", "Army_M01P03_2"])")}, Random(3));
  builder.setBattleConfig(&config);
  builder.setPlayerRole(kBattleSideB);
  builder.setFighterIdPrefix("b");
  const auto player = builder.createBattlePlayer();
  EXPECT_TRUE(player->isComputer);
  ASSERT_EQ(player->waves.size(), 2U);
  const auto& formation = player->waves[0].formation;
  ASSERT_EQ(formation.size(), 3U);
  EXPECT_EQ(formation[1].fighter.id, "M001#b_1_2");
  // The second fighter stands on position 3, so the 2 at the end of its id is the place in the
  // list and not the position.
  EXPECT_EQ(formation[1].pos, 3);
  // This position is drawn, so only its range is checked.
  EXPECT_TRUE(formation[2].pos >= 4 && formation[2].pos <= 6);
  EXPECT_EQ(formation[2].fighter.skills.regular->proto, Name("SK_M002_A1"));
  EXPECT_FALSE(player->waves[1].formation[0].fighter.aiRules.empty());
}
