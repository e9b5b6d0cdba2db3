#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/RankType.h"

// One of the first five players who reached a goal.
class SchoolRankTopFive {
 public:
  explicit SchoolRankTopFive(std::optional<int> rankType = {}) : _rankType(rankType) {}
  void sync(const Value& data);

  std::optional<int> getRankType() const { return _rankType; }
  void setRankType(std::optional<int> rankType) { _rankType = rankType; }
  const std::string& getTime() const { return _time; }
  void setTime(std::string time) { _time = std::move(time); }
  const std::string& getNickName() const { return _nickName; }
  void setNickName(std::string nickName) { _nickName = std::move(nickName); }
  const std::string& getHeadId() const { return _headId; }
  void setHeadId(std::string headId) { _headId = std::move(headId); }
  const std::string& getHeadFrame() const { return _headFrame; }
  void setHeadFrame(std::string headFrame) { _headFrame = std::move(headFrame); }
  const std::string& getPlayerId() const { return _playerId; }
  void setPlayerId(std::string playerId) { _playerId = std::move(playerId); }

 private:
  std::optional<int> _rankType;
  std::string _time, _nickName, _headId, _headFrame, _playerId;
};

// A goal of one of the school ranking's leaderboards. Once any player has reached it, every player can collect its
// reward once.
class SchoolRankRewardRecord {
 public:
  // `config` is a record of the table "SchoolRankReward".
  explicit SchoolRankRewardRecord(Value config) : _config(std::move(config)) {}
  void sync(const Value& data);

  const std::string& getId() const { return _id; }
  kRankRewardReceiveStatus getStatus() const { return _status; }
  const std::vector<SchoolRankTopFive>& getPlayers() const { return _players; }
  const Value& getConfig() const { return _config; }
  int64_t getCondition() const { return _config["CompleteCondition"][0].asInt(); }
  std::string getRewardId() const { return _config["Reward"].asText(); }
  std::string getTaskId() const { return _config["Id"].asText(); }

 private:
  std::string _id;
  kRankRewardReceiveStatus _status = kRankRewardReceiveStatus::none;
  std::vector<SchoolRankTopFive> _players;
  Value _config;
};
