#pragma once

#include <optional>
#include <string>

#include "foundation/Value.h"

// `BattleGuessRecord` and `BattleGuessTime` keep the value of a field that later data lack or send as false.

// One side of a battle that is open to bets.
class BattleGuessPlayer {
 public:
  void synchronize(const Value& data) { _data = data; }

  std::string getNickName() const { return _data["nickname"].asText(); }
  int64_t getCombat() const { return _data["combat"].asInt(); }
  // Returns the player's picture, frame and level as `IconFactory` takes them.
  Value getHead() const {
    return Value::map({{"id", _data["headImg"]}, {"frameId", _data["headFrame"]}, {"level", _data["level"]}});
  }
  const Value& getHeroes() const { return _data["heroes"]; }

 private:
  Value _data;
};

// A battle that is open to bets.
class BattleGuessRecord {
 public:
  void synchronize(const Value& data);

  const std::string& getReportId() const { return _reportId; }
  const std::string& getAttackerRid() const { return _attackerRid; }
  const std::string& getDefenderRid() const { return _defenderRid; }
  // Returns the winner's rid; "" until the player has bet.
  const std::string& getWinRid() const { return _winRid; }
  int64_t getRecordTime() const { return _recordTime; }
  const std::optional<BattleGuessPlayer>& getAttackerPlayerInfo() const { return _attackerPlayerInfo; }
  const std::optional<BattleGuessPlayer>& getDefenderPlayerInfo() const { return _defenderPlayerInfo; }
  const std::string& getRevenged() const { return _revenged; }
  // Returns the kind of battle; 1 is the arena.
  int64_t getSceneType() const { return _sceneType; }
  const std::string& getThemeId() const { return _themeId; }

 private:
  std::string _reportId, _attackerRid, _defenderRid, _winRid, _revenged, _themeId;
  int64_t _recordTime = 0, _sceneType = 0;
  std::optional<BattleGuessPlayer> _attackerPlayerInfo, _defenderPlayerInfo;
};

// The player's bet on one battle.
class BattleGuessTime {
 public:
  void synchronize(const Value& data);

  // Returns which of the day's bets it was, counted from 1.
  int64_t getBetNum() const { return _betNum; }
  const std::string& getBetRid() const { return _betRid; }
  const std::string& getWinRid() const { return _winRid; }
  int64_t getBetCoin() const { return _betCoin; }
  bool getSendReward() const { return _sendReward; }
  bool isRight() const { return _betRid == _winRid; }

 private:
  int64_t _betNum = 0, _betCoin = 0;
  std::string _betRid, _winRid;
  bool _sendReward = false;
};
