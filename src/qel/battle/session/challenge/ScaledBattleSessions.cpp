/*
 * Makes the sessions of three challenges whose enemies are scaled to a strength. Each constructor
 * adds a `point` from its own table to the battle and hands it to the shared base class, together
 * with the strength of the enemies as a group. The base class turns this into the share of one
 * enemy and gives that to the fighter builder. The strength comes from the player's combat power
 * and the day, from the point's record, or from the rival's combat power and the difficulty of the
 * stage.
 */
#include "qel/battle/session/challenge/ScaledBattleSessions.h"

#include "database/DataReader.h"
#include "qel/battle/session/challenge/ChallengePoint.h"
#include "qel/battle/session/challenge/EquipRobotFighterBuilder.h"
#include "qel/rules/challenge/EquipStageRules.h"

namespace {

Value addEquipPoint(const Value& battle) {
  // The matrix comes from the global config and replaces one that the record may have.
  return ChallengePoint::addTo(battle, DataReader::requireRecordById("StageEquipPoint", battle["pointId"].text()),
                               Value::map({{"BattleMatrix", DataReader::getConfigValue("StageEquip_Matrix")}}));
}

const Value& findResourcePoint(const Value& battle) {
  return DataReader::requireRecordById("StageSpPoint", battle["pointId"].text());
}

// The id is the special stage's, since all its points share one row of "StageCast".
Value addResourcePoint(const Value& battle) {
  return ChallengePoint::addTo(battle, findResourcePoint(battle),
                               Value::map({{"Id", "StageSp_" + battle["stageId"].asText()}}));
}

const Value& findTeamRival(const Value& battle) {
  return DataReader::requireRecordById("TeamBattleLibrary", battle["rivalId"].text());
}

Value addRivalStage(const Value& battle) {
  const Value& rival = findTeamRival(battle);
  // Stages count from 1, so stage 2 takes the army at index 1. It goes into a list of its own,
  // because the share of an enemy is worked out from the first army of the point.
  const Value armies = Value::list({rival["StageArmy"][battle["stage"].asInt() - 1]});
  return ChallengePoint::addTo(battle, rival, Value::map({{"StageArmy", armies}}));
}

double measureRivalStage(const Value& battle) {
  const Value& rival = findTeamRival(battle);
  // Uses the same index as the army, so that both belong to one stage. A "Combat" of 5000 and a
  // difficulty of 1.2 give 6000.
  return rival["Combat"].asNumber() * rival["Difficulty"][battle["stage"].asInt() - 1].asNumber();
}

}  // namespace

// `battle` must already have its `point`, since the army whose enemies are counted is read from
// there. The subclasses therefore add it in the argument.
ScaledBattleSession::ScaledBattleSession(const Value& battle, const char* battleType, double strength)
    : StageBattleSession(battle),
      _combatPower(ChallengePoint::shareAmongEnemies(strength, battle["point"]["StageArmy"])) {
  _battleType = battleType;
}

std::unique_ptr<RobotFighterBuilder> ScaledBattleSession::createRobotFighterBuilder() const {
  return std::make_unique<EquipRobotFighterBuilder>(_combatPower);
}

EquipBattleSession::EquipBattleSession(const Value& battle)
    : ScaledBattleSession(
          addEquipPoint(battle), "EquipStage",
          markCombatPower(battle["pointId"].text(), battle["day"].asInt(), battle["combat"].asNumber())) {}

double EquipBattleSession::markCombatPower(std::string_view pointId, int64_t day, double combat) {
  double strength = combat;
  for (const Value& bracket : DataReader::getConfigValue("StageEquip_CombatPower").items()) {
    // A bracket with a single number in `days` covers that day only.
    const int64_t first = bracket["days"][0].asInt(), last = bracket["days"][1].asInt(first);
    // The ratio applies to `combat`, not to the strength so far, so overlapping brackets don't
    // multiply: 1000 with the ratios 1.1 and then 1.3 gives 1300.
    if (first <= day && day <= last) strength = combat * EquipStageRules::getRatio(bracket, pointId);
  }
  return strength;
}

ResourceBattleSession::ResourceBattleSession(const Value& battle)
    : ScaledBattleSession(addResourcePoint(battle), "ResourceStage", findResourcePoint(battle)["Combat"].asNumber()) {
  _isEnemyHealthScored = true;
}

TeamBattleSession::TeamBattleSession(const Value& battle)
    : ScaledBattleSession(addRivalStage(battle), "TeamBattle", measureRivalStage(battle)) {}
