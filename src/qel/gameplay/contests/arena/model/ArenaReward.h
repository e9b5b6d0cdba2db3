#pragma once

#include <string>
#include <vector>

#include "qel/rules/arena/ArenaStanding.h"

enum class ArenaRewardType { kScore = 1, kRank = 2 };
enum class ArenaRewardStatus { kUnfinish, kFinishNotGet, kGet };

struct ArenaRewardRecord {
  int64_t index = 0;
  // The score, or the rank, that earns it.
  int64_t threshold = 0;
  std::string reward;
  // Its cell's picture.
  std::string imgBg;
  ArenaRewardStatus status = ArenaRewardStatus::kUnfinish;

  const Value& getContent() const;
};

// What is claimed by hand: for the day's score, and for the season's highest rank.
class ArenaReward {
 public:
  void initRewards(const Value& seasonConfig);
  // With what an answer told; a list's statuses follow only when its taken indexes came.
  void synchronize(const ArenaOwnRecord& told, int64_t score, int64_t highestRank);

  // The easiest first.
  const std::vector<ArenaRewardRecord>& getList(ArenaRewardType type) const {
    return type == ArenaRewardType::kScore ? _byScore : _byRank;
  }
  bool hasRedPointByType(ArenaRewardType type = ArenaRewardType::kScore) const;
  // Of the score rewards; the last one when all are reached.
  int getFirstUnfinishIndex() const;
  // The first that can be claimed, else the first that lies ahead, else 0.
  int findNext(ArenaRewardType type) const;
  const Value& getTotalIncome() const { return _totalIncome; }

 private:
  std::vector<ArenaRewardRecord> _byScore, _byRank;
  Value _totalIncome;
};
