#include "qel/gameplay/contests/peakBattle/model/PeakBattle.h"

#include "qel/base/config/ConfigReader.h"

void PeakBattle::syncData(const Value& data) {
  if (data["topBattleId"]) _topBattleId = data["topBattleId"].asText();
  if (data["privileges"]) _privileges = data["privileges"];
  _score = data["score"].asInt(_score);
  _winStreakNum = data["winStreakNum"].asInt(_winStreakNum);
  _matchFailNum = data["matchFailNum"].asInt(_matchFailNum);
  for (const auto& [heroId, count] : data["useNum"].entries()) _useNum.set(heroId, count);
}

void PeakBattle::syncDel(const Value& data) {
  if (data["privileges"]) _privileges = {};
  if (data["useNum"] && !data["useNum"].isMap()) _useNum = {};
  for (const auto& [heroId, gone] : data["useNum"].entries()) _useNum.erase(heroId);
}

void PeakBattle::syncMainInfo(const Value& data) {
  if (data["startTime"] && data["startTime"] != _startTime) _lastTopBattleId = _topBattleId;
  _startTime = data["startTime"].asInt(_startTime);
  _endTime = data["endTime"].asInt(_endTime);
  _nextStartTime = data["nextStartTime"].asInt(_nextStartTime);
  _isMerged = data["isMerged"].asInt32(_isMerged);
}

const Value& PeakBattle::getTierConfig() const { return ConfigReader::getRecordById("TopBattle", _topBattleId); }
