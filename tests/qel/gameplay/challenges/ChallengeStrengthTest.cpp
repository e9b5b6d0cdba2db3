#include "database/DataReader.h"
#include "foundation/Random.h"
#include "qel/battle/core/basics/Fields.h"
#include "qel/rules/challenge/TeamBattleRules.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/core/Record.h"
#include "server/features/challenges/secretStage/SecretBattles.h"
#include "server/features/heroes/hero/Heroes.h"
#include "server/world/Townsfolk.h"
#include "tests/support/PlayingTest.h"

namespace {

// At the level of a point, automatic play has to win there in at least one of three fights.
class ChallengeStrengthTest : public PlayingTest {
 protected:
  static bool isWon(const Callback<Value()>& makeBattle) {
    for (int attempt = 0; attempt < 3; ++attempt)
      if (Battles::fight(makeBattle()).hasWon()) return true;
    return false;
  }
  static bool isWon(const char* session, const Value& fields) {
    return isWon([&] { return Battles::make(session, fields); });
  }

  // Returns a townsman of about that level with his main team: {`combat`, `playerData`}.
  Value bringTownsman(const Value& level) {
    Random random(1);
    const Ref<Record> townsman = server->findPlayer(Townsfolk::drawNearLevel(level.asInt(), 1, random)[0]);
    return Value::map({{"combat", (*townsman)["combat"]},
                       {"playerData", BattleTeams::build(*townsman, BattleTeams::getMainTeam(*townsman))}});
  }

  // Returns a formation of the player's heroes, raised to that level and without any equipment.
  Value lineUp(const std::vector<std::string>& heroIds, const Value& level) {
    for (const std::string& id : heroIds) Heroes::raiseTo(player(), id, level.asInt32());
    return TeamBattleRules::completeFormation({}, heroIds);
  }
};

TEST_F(ChallengeStrengthTest, EquipmentSpecialAndTeamStagesAreWonAtTheirLevel) {
  server->perform([&] {
    for (const auto& [id, point] : DataReader::getDataTable("StageEquipPoint").entries())
      EXPECT_TRUE(isWon("EquipStage", bringTownsman(point["UnlockLevel"]).set("pointId", id).set("day", 100))) << id;
    for (const auto& [stageId, stage] : DataReader::getDataTable("StageSp").entries())
      for (const Value& id : stage["Points"].items()) {
        const Value& level = DataReader::getDataByNameIdAndKey("StageSpPoint", id.text(), "Level");
        EXPECT_TRUE(isWon("SpStage", bringTownsman(level).set("stageId", stageId).set("pointId", id))) << id;
      }
    for (const auto& [id, rival] : DataReader::getDataTable("TeamBattleLibrary").entries()) {
      const Value team = BattleTeams::build(player(), lineUp({"H001", "H003", "H006", "H007"}, rival["Level"]));
      for (int stage = 1; stage <= TeamBattleRules::getRunLength(); ++stage)
        EXPECT_TRUE(isWon("TeamBattle", Value::map({{"rivalId", id}, {"stage", stage}, {"playerData", team}})))
            << id << ", stage " << stage;
    }
  });
}

TEST_F(ChallengeStrengthTest, EachSecretPointHasAWinningTeam) {
  const std::vector<std::string> defenders{"H003", "H018", "H039", "H001", "H006", "H007"},
      attackers{"H003", "H001", "H006", "H008", "H015", "H007"},
      specialists{"H003", "H007", "H023", "H042", "H053", "H001"};
  const std::map<std::string, std::vector<std::string>> otherThanAttackers{{"Star_1_4", specialists},
                                                                           {"Star_1_5", defenders},
                                                                           {"Star_2_1", specialists},
                                                                           {"Star_3_3", specialists},
                                                                           {"Star_3_4", specialists}};
  server->perform([&] {
    for (const auto& entry : DataReader::getDataTable("StageStarPoint").entries()) {
      const Value team = lineUp(otherThanAttackers.contains(entry.key) ? otherThanAttackers.at(entry.key) : attackers,
                                entry.value["Level"]);
      EXPECT_TRUE(isWon([&] { return SecretBattles::make(player(), entry.value, team, 1); })) << entry.key;
    }
  });
}

}  // namespace
