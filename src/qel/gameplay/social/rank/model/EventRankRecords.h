/*
 * Gives event leaderboards their row types, told apart mainly by the `RankType` that the
 * constructor sets. Five of them only relabel `HeroSumRankRecord` and read rows just as it does.
 * `BattleGuessRankRecord` is the one that reads further fields.
 */
#pragma once

#include "qel/gameplay/social/rank/model/PlayerRankRecords.h"

class NormalSageRankRecord : public HeroSumRankRecord {
 public:
  NormalSageRankRecord() { setRankType(RankType::NORMAL_STAGE); }
};

class HeroStarRankRecord : public HeroSumRankRecord {
 public:
  HeroStarRankRecord() { setRankType(RankType::HERO_STAR); }
};

class DiamondRankRecord : public HeroSumRankRecord {
 public:
  DiamondRankRecord() { setRankType(RankType::DIAMOND_CONSUME); }
};

class FlowerRankRecord : public HeroSumRankRecord {
 public:
  FlowerRankRecord() { setRankType(RankType::FLOWER_CLOSE); }
};

class FriendShareRecord : public HeroSumRankRecord {
 public:
  FriendShareRecord() { setRankType(RankType::kFriendShareAct); }
};

class ActivitySageRankRecord : public BaseRankRecord {
 public:
  ActivitySageRankRecord() { setRankType(RankType::kActivityStage); }
};

/* Leaves the rank type unset. The score is the base's `_value` under another name: after
   `setScore(50)`, `getValue` returns 50 too. */
class LimitRecruitRankRecord : public BaseRankRecord {
 public:
  int64_t getScore() const { return _value; }
  void setScore(int64_t score) { _value = score; }
};

class BattleGuessRankRecord : public BaseRankRecord {
 public:
  BattleGuessRankRecord() { setRankType(RankType::kBattleGuess); }
  void synchronize(const Value& row) override {
    BaseRankRecord::synchronize(row);
    take(row["betTimes"], _betTimes);
    /* The base has already stored "value" in `_value`. This second copy stays `std::nullopt` until
       a row gives it. */
    take(row["value"], _betNum);
  }

  std::optional<int64_t> getBetTimes() const { return _betTimes; }
  std::optional<int64_t> getBetNum() const { return _betNum; }

 private:
  std::optional<int64_t> _betTimes;
  std::optional<int64_t> _betNum;
};
