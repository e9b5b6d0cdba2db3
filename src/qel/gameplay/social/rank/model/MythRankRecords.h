/*
 * Defines the rows of the myth boards, for players and for clubs. The player rows run the base's
 * `synchronize` and add their own keys, while the club row goes through `ClubRankRecord`. What
 * "value" stands for differs by type, a floor on one board and a hard level or points on another,
 * so the getter to use depends on the record type. Rewards aren't read from rows; callers attach
 * them with `setRewards`.
 */
#pragma once

#include "qel/gameplay/social/rank/model/ClubRankRecord.h"

class MythTotalScoreRankRecord : public BaseRankRecord {
 public:
  MythTotalScoreRankRecord() { setRankType(RankType::kMythTotalScore); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["kill"], _kill);
  }

  // The floor is the ranked value here. In `MythScoreRankRecord` it comes from "floorLevel", and
  // "value" is the hard level.
  int64_t getFloor() const { return _value; }
  int64_t getKill() const { return _kill; }

 private:
  int64_t _kill = 0;
};

class MythScoreRankRecord : public BaseRankRecord {
 public:
  MythScoreRankRecord() { setRankType(RankType::kMythScore); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["kill"], _kill);
    take(row["floorLevel"], _floor);
  }

  int64_t getHardLevel() const { return _value; }
  int64_t getKill() const { return _kill; }
  int64_t getFloor() const { return _floor; }

 private:
  int64_t _kill = 0;
  int64_t _floor = 0;
};

// Sets no rank type. The hard level is optional, so `std::nullopt` shows that no row has given
// one, while `getValue` would return 0.
class MythActivityRankRecord : public BaseRankRecord {
 public:
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["value"], _hardLevel);
  }

  std::optional<int64_t> getHardLevel() const { return _hardLevel; }

 private:
  std::optional<int64_t> _hardLevel;
};

class MythDpRankRecord : public BaseRankRecord {
 public:
  MythDpRankRecord() { setRankType(RankType::kMythDp); }
  int64_t getPoint() const { return _value; }
};

// `getTs` returns seconds, though the server sends milliseconds.
class MythHonourRankRecord : public BaseRankRecord {
 public:
  MythHonourRankRecord() { setRankType(RankType::kMythHonour); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    // Converted once, on arrival: 1500 becomes 1.5. A row without "ts" keeps the earlier time,
    // which is already in seconds and mustn't be divided again.
    if (isGiven(row["ts"])) _ts = row["ts"].asNumber() / 1000;
  }

  int64_t getDpLine() const { return _value; }
  double getTs() const { return _ts; }

 private:
  double _ts = 0;
};

class MythClubRankRecord : public ClubRankRecord {
 public:
  void synchronize(const Value& row) override {
    ClubRankRecord::synchronize(row);
    // `ClubRankRecord` puts "value" into `_combat` only. This second copy makes `getValue` work
    // for these clubs too. The rank type remains `kClub` unless a caller changes it.
    take(row["value"], _value);
  }

  const Value& getRewards() const { return _rewards; }
  void setRewards(Value rewards) { _rewards = std::move(rewards); }

 private:
  Value _rewards;
};

// The row of a club member in the contest of the clubs. Only the player's own row also tells the place of their club,
// the name of the club one place ahead (`getPreName`), and by how many points that one leads (`getDiffer`). If no club
// is ahead, these are "" and `std::nullopt`.
class MythPlayerRankRecord : public BaseRankRecord {
 public:
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["clubRank"], _clubRank);
    // The base has stored the same field in `_headId`, so after a row both getters return the same
    // image.
    take(row["headImg"], _clubIcon);
    take(row["preName"], _preName);
    take(row["differ"], _differ);
  }

  int64_t getClubRank() const { return _clubRank; }
  void setClubRank(int64_t clubRank) { _clubRank = clubRank; }
  const std::string& getClubIcon() const { return _clubIcon; }
  const std::string& getPreName() const { return _preName; }
  void setPreName(std::string preName) { _preName = std::move(preName); }
  std::optional<int64_t> getDiffer() const { return _differ; }
  // A later row without "differ" keeps the old lead, as `take` skips missing fields. Passing
  // `std::nullopt` here clears it.
  void setDiffer(std::optional<int64_t> differ) { _differ = differ; }
  const Value& getRewards() const { return _rewards; }
  void setRewards(Value rewards) { _rewards = std::move(rewards); }

 private:
  int64_t _clubRank = 0;
  std::string _clubIcon;
  std::string _preName;
  std::optional<int64_t> _differ;
  Value _rewards;
};
