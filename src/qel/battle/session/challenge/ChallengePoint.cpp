/*
 * Copies the columns that matter for a battle from a challenge's record into its `point`, and
 * works out the strength of a single enemy.
 */
#include "qel/battle/session/challenge/ChallengePoint.h"

#include <algorithm>

#include "database/DataReader.h"

Value ChallengePoint::addTo(Value battle, const Value& record, const Value& changes) {
  Value point = Value::map();
  // A column that the record lacks stays absent from the point. The changes follow afterwards, so
  // they win over the record and may also add fields that aren't listed here.
  for (const char* column : {"Id", "StageBattleConfig", "BattleMatrix", "VictoryConditions", "CardsExcept", "EnemyName",
                             "PointHead", "StageArmy", "PlayerAiRules", "AiRules"})
    if (record.has(column)) point.set(column, record[column]);
  for (const auto& [field, value] : changes.entries()) point.set(field, value);
  return battle.set("point", point);
}

double ChallengePoint::shareAmongEnemies(double strength, const Value& armyIds) {
  int64_t count = 0;
  for (const Value& enemy : DataReader::getDataByNameIdAndKey("StageArmy", armyIds[0].text(), "enemies").items())
    count += enemy["amount"].asInt();
  // Amounts of 2 and 3 turn a strength of 1000 into 200. The minimum of 1 avoids a division by
  // zero if the wave lists no enemies.
  return strength / static_cast<double>(std::max<int64_t>(count, 1));
}
