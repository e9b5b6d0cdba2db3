#pragma once

#include <map>

#include "foundation/Value.h"

// What the player has done in a special stage, which is a record of "StageSp".
class SpStagePoint {
 public:
  explicit SpStagePoint(const Value& config) : _config(config) {}

  void synchronize(const Value& data);
  // Takes {`passCombat`, `nickname`} of the weakest team that has passed the point. Does nothing for a point that the
  // player hasn't tried.
  void synchronizeBestReport(std::string_view pointId, const Value& data);

  std::string getId() const { return _config["Id"].asText(); }
  const Value& getConfig() const { return _config; }
  int getIndex() const { return _config["Index"].asInt32(); }

  // Returns how many tries are left today.
  int64_t getChallengeTime() const { return _challengeTime; }
  int64_t getChallengeUpdateTime() const { return _challengeUpdateTime; }
  int64_t getTotalProgressCount() const { return _totalProgressCount; }
  // Returns a map with an entry for each box that the player has taken. Its keys are the boxes' positions, from 1.
  const std::map<int64_t, Value>& getReceivedRewards() const { return _receivedRewards; }
  // Returns the ids of the player's heroes who increase the rewards of this stage (`HeroList` of "StageSp").
  const Value& getBuffs() const { return _buffs; }

  // Returns the points that the player has tried: id to {`passed`, `bestShare`, `bestPlayerCombat`,
  // `bestPlayerNickname`}.
  const Value& getPointInfo() const { return _pointInfo; }
  const Value& getPointInfoById(std::string_view pointId) const { return _pointInfo[pointId]; }
  // The point that the last battle has opened. Empty once the player has seen it marked as new.
  const std::string& getUnlockNewPointId() const { return _unlockNewPointId; }
  void setUnlockNewPointId(std::string pointId) { _unlockNewPointId = std::move(pointId); }

 private:
  Value _config, _pointInfo, _buffs;
  int64_t _challengeTime = 6, _challengeUpdateTime = 0, _totalProgressCount = 0;
  std::map<int64_t, Value> _receivedRewards;
  std::string _unlockNewPointId;
};
