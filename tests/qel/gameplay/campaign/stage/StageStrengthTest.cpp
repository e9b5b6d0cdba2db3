/*
 * Measures how often teams win at a given share of the combat that a point recommends, and checks
 * how the recommended values and levels grow from map to map. StageStrengthTest gathers its teams
 * in the constructor, so each test gets a fresh set, and fightNear() picks the nearest ones and
 * adds their fights to a MapRecord. The StageCurveTest cases fight nothing: they read the
 * configuration and compare its numbers.
 */
#include <algorithm>
#include <cmath>
#include <set>

#include "database/DataReader.h"
#include "qel/rules/RewardType.h"
#include "qel/rules/recruit/DrawRules.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/features/campaign/stage/PointBattles.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/player/Payout.h"
#include "server/world/Townsfolk.h"
#include "tests/support/WorldTest.h"

namespace {

struct MapRecord {
  int fights = 0, wins = 0;

  // Without fights the share is 0. A check for enough wins then fails, which shows that no team
  // was near, but a check for few wins passes.
  double getShare() const { return fights > 0 ? static_cast<double>(wins) / fights : 0; }
};

// Has many teams that fight automatically: those of the townsfolk, and those of newcomers, which are weaker than most
// of them.
class StageStrengthTest : public WorldTest {
 protected:
  StageStrengthTest() {
    attempt([this] {
      for (const Townsfolk::Townsman& one : Townsfolk::getAll()) enlist(server->findPlayer(one.rid));
      // The two lists go together by index: the hero at i takes the place at i. H001 is in each
      // team, and a team of three has H001, H003 and H006.
      const char* heroIds[] = {"H001", "H003", "H006", "H008", "H007"};
      const char* places[] = {"4", "2", "5", "1", "6"};
      // Gives 30 newcomers: teams of one to five heroes, each at the levels 1, 3, 5, 7, 9 and 11.
      // The name tells the two apart, as in "3at5".
      for (size_t count = 1; count <= std::size(heroIds); ++count)
        for (int level = 1; level <= 12; level += 2) {
          const Ref<Record> newcomer(&person(std::to_string(count) + "at" + std::to_string(level)));
          Value team = Value::map();
          for (size_t i = 0; i < count; ++i) {
            Heroes::raiseTo(*newcomer, heroIds[i], level);
            team.set(places[i], heroIds[i]);
          }
          // Must come before enlist(), which measures the main team as it is at that moment.
          newcomer->set("teamBook.1.waves", Value::list({team}));
          enlist(newcomer);
        }
    });
  }

  // Lets the eight teams whose combat is nearest fight at the point, each of them twice. A team that is over 15% off
  // doesn't fight.
  void fightNear(double combat, const StageRules::PointPlace& point, MapRecord& record) {
    constexpr size_t kTeams = 8;
    constexpr double kNear = 0.15;
    // The logarithm makes the distance the same both ways, so half the combat is as far off as
    // double. With 0.15 as the limit, a target of 1000 takes teams from about 861 to 1162. Both
    // numbers must be above zero.
    const auto getDistance = [&](const Team& team) { return std::abs(std::log(team.combat / combat)); };
    // Reorders the shared list for each call, so nothing may keep an index into _teams between
    // calls.
    std::ranges::sort(_teams, {}, getDistance);
    // There must be at least eight teams, or first() would reach past the end. The newcomers alone
    // are enough for that.
    for (const Team& team : std::span(_teams).first(kTeams))
      for (int i = 0; i < 2 && getDistance(team) < kNear; ++i) {
        ++record.fights;
        record.wins += Battles::fight(PointBattles::make(*team.player, point)).hasWon();
      }
  }

 private:
  // The combat is measured once, when the team is enlisted. Whoever strengthens a player later has
  // to enlist him again.
  struct Team {
    Ref<Record> player;
    double combat;
  };
  void enlist(const Ref<Record>& player) {
    const Value team = BattleTeams::build(*player, BattleTeams::getMainTeam(*player));
    _teams.push_back({player, team["combat"].asNumber()});
  }

  std::vector<Team> _teams;
};

TEST_F(StageStrengthTest, ThreeOfFourTeamsWinNearTheRecommendedCombatAndOneOfFourNearHalfOfIt) {
  // The fights of a whole map are added together, so a hard point can be made up for by easier
  // ones. A map with five points has at most 80 fights in each record, and with all 80 fought, 60
  // must be won near the recommended combat and at most 20 near half of it.
  std::map<std::string, MapRecord> near, half;
  for (const StageType type : {StageType::kMain, StageType::kElite})
    for (const StageRules::PointPlace& point : StageRules::getPoints(type)) {
      if (Campaign::recordOf(point)["PointGameConfig"].isMap()) continue;
      const double recommended = Campaign::recordOf(point)["CombatValue"].asNumber();
      fightNear(recommended, point, near[point.map->id]);
      fightNear(recommended / 2, point, half[point.map->id]);
    }
  for (const auto& [mapId, record] : near) {
    EXPECT_GE(record.getShare(), 0.75) << "of the fights on " << mapId << " must be won with the recommended combat";
    EXPECT_LE(half[mapId].getShare(), 0.25)
        << "of the fights on " << mapId << " may be won with half the recommended combat";
  }
}

// No point may stop a player for long. The first point of a map is easier, since the player may have waited three days
// for the map already.
TEST_F(StageStrengthTest, EachPointLetsThroughWhoHasNineTenthsOfWhatItRecommends) {
  for (const StageRules::PointPlace& point : StageRules::getPoints(StageType::kMain)) {
    // Map ids have two digits, so comparing them as text keeps their order.
    if (!point.isNumbered() || point.map->id < "M08") continue;
    // Counts for one point only, unlike the test above, so no other point can make up for it. Of
    // 16 fights, a share of 0.8 takes 13 wins and one of 0.5 takes 8.
    MapRecord record;
    fightNear(0.9 * Campaign::recordOf(point)["CombatValue"].asNumber(), point, record);
    EXPECT_GE(record.getShare(), point.opener.empty() ? 0.8 : 0.5)
        << "of the fights at " << point.id << " must be won with 90% of the recommended combat";
  }
}

TEST(StageCurveTest, EachMapAsksMoreThanTheOneBeforeAndMostAtItsLastTwoPoints) {
  std::map<std::string, std::vector<int64_t>> maps;
  for (const StageRules::PointPlace& point : StageRules::getPoints(StageType::kMain))
    if (point.isNumbered()) maps[point.map->id].push_back(Campaign::recordOf(point)["CombatValue"].asInt());
  // The zero lets the first map pass, as it has none before it.
  std::vector<int64_t> before = {0};
  for (const auto& [mapId, combats] : maps) {
    EXPECT_GE(combats.front(), before.front())
        << "the first point of " << mapId << " asks less than that of the map before";
    EXPECT_GE(combats.back(), before.back())
        << "the last point of " << mapId << " asks less than that of the map before";
    // Has to happen before the learning maps are left out below, so that M04 is compared with M03.
    before = combats;
    // The first three maps are there for learning.
    if (mapId < "M04") continue;
    // A map needs at least three numbered points here: two for the end and one to compare them
    // with. The values 100, 103, 110, 108 pass, since the lower of the last two, 108, is above
    // 103.
    const auto lastTwo = combats.end() - 2;
    EXPECT_GE(std::min(lastTwo[0], lastTwo[1]), *std::max_element(combats.begin(), lastTwo))
        << "the last two points of " << mapId << " must ask the most";
    // From this map on, a team grows by at least 2% a day.
    for (size_t i = 1; mapId >= "M08" && i < combats.size(); ++i)
      EXPECT_LE(static_cast<double>(combats[i]), 1.035 * static_cast<double>(combats[i - 1]))
          << "a point of " << mapId << " recommends much more combat than the one before";
  }
}

// A player who plays every day gets at least this much experience in three days (docs/newcomer.md).
TEST(StageCurveTest, TheNextMapOpensWithinThreeDays) {
  constexpr int64_t kExpInThreeDays = 5600;
  int64_t levelBefore = 0;
  for (const Value& mapId : DataReader::getConfigValue("Stage_MapList").items()) {
    const int64_t level = DataReader::requireRecordById("StageMap", mapId)["Level"].asInt();
    int64_t exp = 0;
    // The exchange hands out the level of the map before and stores this one for the next round.
    // With maps at levels 5 and 8, the second adds the rows 5, 6 and 7. The count starts at 0 for
    // the first map, and that level is left out.
    for (int64_t passed = std::exchange(levelBefore, level); passed < level; ++passed)
      if (passed > 0) exp += DataReader::requireRecordById("PlayerLevel", passed)["Exp"].asInt();
    EXPECT_LE(exp, kExpInThreeDays) << "a player needs more than three days to open " << mapId.text();
  }
}

// A hero whom nobody can draw is new to every player.
TEST(StageCurveTest, SomebodyWhomNoPoolHasJoinsOnEverySecondMapOfTheLastThird) {
  // Collects whoever can be drawn. What is only in a HeroBox doesn't count as drawable, so such a
  // hero still passes as new.
  std::set<std::string> pools;
  for (const auto& [id, row] : DataReader::getDataTable("DrawCardContent").entries())
    if (row["Pool"] != "HeroBox")
      for (const Value& prize : DrawRules::listPrizes(row).items()) pools.insert(prize["code"].asText());
  const Value& maps = DataReader::getConfigValue("Stage_MapList");
  // Index 16 is the seventeenth map, and from there every second one is checked. Its last
  // sub-point is taken as the boss, whose first reward must hold a hero from outside the pools.
  for (size_t i = 16; i < maps.size(); i += 2) {
    const Value& boss = DataReader::requireRecordById("StageMap", maps[i])["SubPoint"].items().back();
    const Value reward = Payout::listOf(DataReader::requireRecordById("StagePoint", boss)["FirstReward"]);
    EXPECT_TRUE(std::ranges::any_of(reward.items(), [&](const Value& one) {
      return RewardKind::find(one["code"].text())->type == RewardType::kHero && !pools.contains(one["code"].asText());
    })) << boss.text();
  }
}

}  // namespace
