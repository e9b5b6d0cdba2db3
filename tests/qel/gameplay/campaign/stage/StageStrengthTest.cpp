#include <algorithm>
#include <cmath>

#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/features/campaign/stage/PointBattles.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/world/Townsfolk.h"
#include "tests/support/WorldTest.h"

namespace {

struct MapRecord {
  int fights = 0, wins = 0;

  double getShare() const { return fights > 0 ? static_cast<double>(wins) / fights : 0; }
};

// Teams that fight by themselves: the town's, and those of newcomers, who are weaker than most of them.
class StageStrengthTest : public WorldTest {
 protected:
  StageStrengthTest() {
    attempt([this] {
      for (const Townsfolk::Townsman& one : Townsfolk::getAll()) enlist(server->findPlayer(one.rid));
      const char* heroIds[] = {"H001", "H003", "H006", "H008", "H007"};
      const char* places[] = {"4", "2", "5", "1", "6"};
      for (size_t count = 1; count <= std::size(heroIds); ++count)
        for (int level = 1; level <= 12; level += 2) {
          const Ref<Record> newcomer(&person(std::to_string(count) + "at" + std::to_string(level)));
          Value team = Value::map();
          for (size_t i = 0; i < count; ++i) {
            Heroes::raiseTo(*newcomer, heroIds[i], level);
            team.set(places[i], heroIds[i]);
          }
          newcomer->set("teamBook.1.waves", Value::list({team}));
          enlist(newcomer);
        }
    });
  }

  // Two fights each by those whose combat is nearest to it.
  void fightNear(double combat, const StageRules::PointPlace& point, MapRecord& record) {
    constexpr size_t kTeams = 8;
    constexpr double kNear = 0.15;
    const auto getDistance = [&](const Team& team) { return std::abs(std::log(team.combat / combat)); };
    std::ranges::sort(_teams, {}, getDistance);
    for (const Team& team : std::span(_teams).first(kTeams))
      for (int i = 0; i < 2 && getDistance(team) < kNear; ++i) {
        ++record.fights;
        record.wins += Battles::fight(PointBattles::make(*team.player, point)).hasWon();
      }
  }

 private:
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
  std::map<std::string, MapRecord> near, half;
  for (const StageType type : {StageType::kMain, StageType::kElite})
    for (const StageRules::PointPlace& point : StageRules::getPoints(type)) {
      if (Campaign::recordOf(point)["PointGameConfig"].isMap()) continue;
      const double recommended = Campaign::recordOf(point)["CombatValue"].asNumber();
      fightNear(recommended, point, near[point.map->id]);
      fightNear(recommended / 2, point, half[point.map->id]);
    }
  for (const auto& [mapId, record] : near) {
    EXPECT_GE(record.getShare(), 0.75) << mapId;
    EXPECT_LE(half[mapId].getShare(), 0.25) << mapId;
  }
}

TEST(StageCurveTest, EachMapAsksMoreThanTheOneBeforeAndMostAtItsLastTwoPoints) {
  std::map<std::string, std::vector<int64_t>> maps;
  for (const StageRules::PointPlace& point : StageRules::getPoints(StageType::kMain))
    if (point.isNumbered()) maps[point.map->id].push_back(Campaign::recordOf(point)["CombatValue"].asInt());
  std::vector<int64_t> before = {0};
  for (const auto& [mapId, combats] : maps) {
    EXPECT_GE(combats.front(), before.front()) << mapId;
    EXPECT_GE(combats.back(), before.back()) << mapId;
    before = combats;
    // The first three maps are for learning.
    if (mapId < "M04") continue;
    const auto lastTwo = combats.end() - 2;
    EXPECT_GE(std::min(lastTwo[0], lastTwo[1]), *std::max_element(combats.begin(), lastTwo)) << mapId;
  }
}

}  // namespace
