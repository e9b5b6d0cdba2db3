/*
 * Merges partial server data into a stage's record: a number missing from the data keeps its old
 * value, and points and boxes are added or replaced one by one.
 */
#include "qel/gameplay/challenges/spStage/model/SpStagePoint.h"

void SpStagePoint::synchronize(const Value& data) {
  _challengeTime = data["challengeTime"]["value"].asInt(_challengeTime);
  _challengeUpdateTime = data["challengeTime"]["updateTime"].asInt(_challengeUpdateTime);
  _totalProgressCount = data["totalProgressCount"].asInt(_totalProgressCount);
  for (const auto& [pointId, info] : data["pointInfos"].entries()) _pointInfo.set(pointId, info);
  // The data counts boxes from 0 and this map from 1, so key "0" is stored as 1.
  for (const auto& [position, reward] : data["receivedRewards"].entries())
    _receivedRewards[Value(position).asInt() + 1] = reward;
  if (data["buffs"]) _buffs = data["buffs"];
}

void SpStagePoint::synchronizeBestReport(std::string_view pointId, const Value& data) {
  if (!_pointInfo.has(pointId)) return;
  if (data["passCombat"]) _pointInfo.edit(pointId).set("bestPlayerCombat", data["passCombat"]);
  if (data["nickname"]) _pointInfo.edit(pointId).set("bestPlayerNickname", data["nickname"]);
}
