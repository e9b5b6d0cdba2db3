/*
 * Adapts the common row to boards for stars, stages, towers, the arena and other modes. The ranked
 * number stays in the base's `_value`, and getters such as `getStar` or `getDamage` are other
 * names for it. Types with further fields first run the base's `synchronize` and then take their
 * own keys.
 */
#pragma once

#include "qel/gameplay/social/rank/model/BaseRankRecord.h"

class StarRankRecord : public BaseRankRecord {
 public:
  int64_t getStar() const { return _value; }
};

class BlockStarRankRecord : public StarRankRecord {
 public:
  BlockStarRankRecord() { setRankType(RankType::kBlockStar); }
};

class AdventureStarRankRecord : public StarRankRecord {
 public:
  AdventureStarRankRecord() { setRankType(RankType::kAdventureStars); }
};

// Sets no rank type, so `getRankType` gives `std::nullopt` until a caller sets one.
// `SpStageRankRecord` does the same.
class StagePointRankRecord : public BaseRankRecord {
 public:
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["fightTime"], _fightTime);
  }

  int64_t getLowestCombat() const { return _value; }
  // Overwrites the base's `_value`, so `getValue` changes with it.
  void setLowestCombat(int64_t lowestCombat) { _value = lowestCombat; }
  int64_t getFightTime() const { return _fightTime; }
  void setFightTime(int64_t fightTime) { _fightTime = fightTime; }

 private:
  int64_t _fightTime = 0;
};

class TowerScoreRecord : public BaseRankRecord {
 public:
  TowerScoreRecord() { setRankType(RankType::kTower); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["floor"], _floor);
  }

  int64_t getScore() const { return _value; }
  // Comes from "floor" and is independent of the score, which is the row's "value".
  int64_t getFloor() const { return _floor; }

 private:
  int64_t _floor = 0;
};

class SpStageRankRecord : public BaseRankRecord {
 public:
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["useTime"], _useTime);
  }

  int64_t getDamage() const { return _value; }
  int64_t getUseTime() const { return _useTime; }

 private:
  int64_t _useTime = 0;
};

class ArenaRankRecord : public BaseRankRecord {
 public:
  ArenaRankRecord() {
    setRankType(RankType::kArena);
    // Drops the base's default model, so the id is empty until a row names one.
    _avatarId.clear();
  }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["declareText"], _declareText);
    take(row["lastPeriodRank"], _lastPeriodRank);
    take(row["lastSeasonRank"], _lastSeasonRank);
    take(row["retainTimeSum"], _retainTimeSum);
    take(row["lastRetainTime"], _lastRetainTime);
    take(row["highestRank"], _hightesRank);
    take(row["defWin"], _defWinTimes);
    take(row["team"], _teamList);
    take(row["isRobot"], _isRobot);
    // The base has stored the same key as `_unionName`. After a row both getters agree, but
    // `setUnionName` changes only the base's copy.
    take(row["clubName"], _clubName);
    // Has to follow the base's call, which reads "avatar" into the same member: if a row has both
    // keys, "avatarId" wins.
    take(row["avatarId"], _avatarId);
    if (row["defWinRate"].asNumber() > 0) _defWinRate = row["defWinRate"].asNumber();
  }

  const std::string& getDeclareText() const { return _declareText; }
  int64_t getLastPeriodRank() const { return _lastPeriodRank; }
  int64_t getLastSeasonRank() const { return _lastSeasonRank; }
  int64_t getRetainTimeSum() const { return _retainTimeSum; }
  int64_t getLastRetainTime() const { return _lastRetainTime; }
  int64_t getHightesRank() const { return _hightesRank; }
  int64_t getDefWinTimes() const { return _defWinTimes; }
  const Value& getTeamList() const { return _teamList; }
  int64_t getIsRobot() const { return _isRobot; }
  const std::string& getClubName() const { return _clubName; }
  // Returns the rate as text, such as "45%".
  std::string getDefWinRate() const { return std::to_string(static_cast<int>(_defWinRate * 100 + 0.000001)) + "%"; }

 private:
  std::string _declareText;
  // Here and below, -1 marks a place or time that no row has given yet.
  int64_t _lastPeriodRank = -1;
  int64_t _lastSeasonRank = -1;
  int64_t _retainTimeSum = 0;
  int64_t _lastRetainTime = -1;
  int64_t _hightesRank = -1;
  int64_t _defWinTimes = 0;
  Value _teamList = Value::map();
  int64_t _isRobot = 0;
  std::string _clubName;
  // A fraction, which `getDefWinRate` cuts to whole percent: 0.456 gives "45%". The small addend
  // there is needed because 0.29 * 100 is 28.999999999999996 as a double, which the cast would
  // turn into 28 instead of 29.
  double _defWinRate = 0;
};

class ZyvFightRankRecord : public BaseRankRecord {
 public:
  ZyvFightRankRecord() { setRankType(RankType::kZyvFight); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["score"], _score);
  }

  // The ranked "value" is the number of wins; "score" is a separate field with its own member.
  int64_t getWinCount() const { return _value; }
  int64_t getScore() const { return _score; }

 private:
  int64_t _score = 0;
};

class DeepSeaSwimmingRecord : public BaseRankRecord {
 public:
  DeepSeaSwimmingRecord() { setRankType(RankType::kDeepSea); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["score"], _score);
  }

  // Comes from "score", unlike `TowerScoreRecord::getScore`, which returns the ranked "value".
  // `setScore` therefore leaves `getValue` as it is.
  int64_t getScore() const { return _score; }
  void setScore(int64_t score) { _score = score; }

 private:
  int64_t _score = 0;
};
