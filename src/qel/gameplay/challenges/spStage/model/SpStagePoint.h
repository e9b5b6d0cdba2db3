#pragma once

#include <map>

#include "foundation/Value.h"

// What the player has done in one special stage, a record of "StageSp".
class SpStagePoint {
 public:
  explicit SpStagePoint(const Value& config) : _config(config) {}

  void synchronize(const Value& data);
  // {`passCombat`, `nickname`}; dropped for a point without info.
  void synchronizeBestReport(std::string_view pointId, const Value& data);

  std::string getId() const { return _config["Id"].asText(); }
  const Value& getConfig() const { return _config; }
  int getIndex() const { return _config["Index"].asInt32(); }

  // Challenges left.
  int64_t getChallengeTime() const { return _challengeTime; }
  int64_t getChallengeUpdateTime() const { return _challengeUpdateTime; }
  int64_t getTotalProgressCount() const { return _totalProgressCount; }
  // By position, from 1.
  const std::map<int64_t, Value>& getReceivedRewards() const { return _receivedRewards; }
  // The ids of the bonus heroes whom he owns.
  const Value& getBuffs() const { return _buffs; }

  // Of points that he has tried: {`passed`, `bestShare`, `bestPlayerCombat`, `bestPlayerNickname`}.
  const Value& getPointInfo() const { return _pointInfo; }
  const Value& getPointInfoById(std::string_view pointId) const { return _pointInfo[pointId]; }
  const std::string& getUnlockNewPointId() const { return _unlockNewPointId; }
  void setUnlockNewPointId(std::string pointId) { _unlockNewPointId = std::move(pointId); }

 private:
  Value _config, _pointInfo, _buffs;
  int64_t _challengeTime = 6, _challengeUpdateTime = 0, _totalProgressCount = 0;
  std::map<int64_t, Value> _receivedRewards;
  std::string _unlockNewPointId;
};
