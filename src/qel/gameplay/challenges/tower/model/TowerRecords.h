#pragma once

#include <string>

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/social/rank/model/BaseRankRecord.h"
#include "qel/rules/tower/TowerRules.h"

// A hero who is in the tower's team, or has been hurt in it today.
class TowerHero {
 public:
  explicit TowerHero(const Value& data) : _hp(data["hp"].asNumber(1)), _isInTeam(data["isInTeam"].asInt32()) {}

  // Returns the hero's health as a share from 0 (fallen) to 1. It is a share because heroes may grow during the day.
  double getHp() const { return _hp; }
  int getIsInTeam() const { return _isInTeam; }

 private:
  double _hp;
  int _isInTeam;
};

// One of the four teams on a floor with enemies.
struct TowerEnemy {
  std::string nickname, modelId;
  int64_t combat = 0;
  // What is left of the team's health, from 0 to 1.
  double health = 1;

  static TowerEnemy fromServer(const Value& data) {
    return {data["nickname"].asText(), data["model"].asText(), data["combat"].asInt(), data["hpRate"].asNumber(1)};
  }
};

// The goal of a phase, and how far the player has come.
class TowerAchievement {
 public:
  TowerAchievement(std::string phaseId, int seasonId, const Value& data)
      : _id(std::move(phaseId)),
        _seasonId(seasonId),
        _status(static_cast<TowerRewardState>(data["status"].asInt())),
        _count(data["count"].asInt()),
        _time(data["time"].asInt()) {}

  // Returns the id of the phase.
  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return ConfigReader::getRecordById("TowerPhase", _id); }
  int getSeasonId() const { return _seasonId; }
  TowerRewardState getStatus() const { return _status; }
  bool canClaim() const { return _status == TowerRewardState::kFinishNotGet; }
  int64_t getCompleteCount() const { return _count; }
  int64_t getTargetCount() const { return getConfig()["TargetCondition"].asInt(); }
  int64_t getCompleteTime() const { return _time; }
  // Empty if the phase has no reward.
  const Value& getRewards() const {
    return ConfigReader::getRecordById("Reward", getConfig()["TargetReward"].text())["Content"];
  }

 private:
  std::string _id;
  int _seasonId;
  TowerRewardState _status;
  int64_t _count, _time;
};

struct TowerScoreReward {
  int64_t score = 0;
  Value rewards;
  TowerRewardState status = TowerRewardState::kNotFinish;
};

// The row of a player or a club on the leaderboard of a phase. Its `value` is what the phase counts.
class TowerStageRecord : public BaseRankRecord {
 public:
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    _row = row;
  }

  const Value& getRow() const { return _row; }

 private:
  Value _row;
};
