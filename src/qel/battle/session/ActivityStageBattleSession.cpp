/*
 * Turns a difficulty and the chosen conditions into a point, the form in which
 * `StageBattleSession` takes a stage, and starts the session with it. `keepChosen` is a filter for
 * lists of conditions and isn't applied by the constructor.
 */
#include "qel/battle/session/ActivityStageBattleSession.h"

#include "database/DataReader.h"

namespace {

Value makeActivityPoint(const Value& pointInfo) {
  const Value& diff = DataReader::requireRecordById("StageActivityDiff", pointInfo["diffId"].asText());
  // The enemies' factor is 1 when the mean equals `EvenAt`, which mustn't be 0. A mean of 1200
  // against 1000 gives 1.2, and a condition with a factor of 1.5 raises that to 1.8.
  double factor = pointInfo["combatMean"].asNumber() / diff["EvenAt"].asNumber(), fierceness = 1;
  Value armies = Value::list();
  for (const Value& chosen : pointInfo["condition"].items()) {
    const Value& condition = DataReader::requireRecordById("StageActivityCondition", chosen["id"].asText());
    // Conditions multiply, so their order doesn't matter, and one without a factor changes
    // nothing.
    factor *= condition["Factor"].asNumber(1);
    fierceness *= condition["Fierceness"].asNumber(1);
    if (condition["Army"].isOn()) armies.add(condition["Army"]);
  }
  // The difficulty's own army comes after those of the conditions.
  armies.add(diff["Army"]);
  Value point = Value::map({{"Id", diff["Id"]},
                            {"BattleMatrix", "Matrix_6"},
                            {"StageArmy", armies},
                            {"EnemyFactor", factor},
                            {"Fierceness", fierceness},
                            {"PlayerAiRules", Value::list({"AI_Player"})},
                            {"AiRules", Value::list({"AI_Boss"})}});
  for (const char* column : {"StageBattleConfig", "EnemyName", "PointHead"}) point.set(column, diff[column]);
  return point;
}

}  // namespace

ActivityStageBattleSession::ActivityStageBattleSession(const Value& pointInfo, const Value& playerData,
                                                       const Value& logicSeed, const Value& dataSeed)
    : StageBattleSession(Value::map({{"point", makeActivityPoint(pointInfo)},
                                     {"playerData", playerData},
                                     {"logicSeed", logicSeed},
                                     {"dataSeed", dataSeed}})) {}

Value ActivityStageBattleSession::keepChosen(const Value& conditions) {
  Value kept = Value::list();
  // Both tests must hold: a chosen condition of another type is left out.
  for (const Value& condition : conditions.items())
    if (condition["type"] == "boss" && condition["choose"] == 1) kept.add(condition);
  return kept;
}
