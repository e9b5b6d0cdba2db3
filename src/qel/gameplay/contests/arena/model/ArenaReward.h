#pragma once

#include <string>
#include <vector>

#include "qel/rules/arena/ArenaStanding.h"

enum class ArenaRewardType { kScore = 1, kRank = 2 };
enum class ArenaRewardStatus { kUnfinish, kFinishNotGet, kGet };

struct ArenaRewardRecord {
  int64_t index = 0;
  // The score or the rank that earns the reward.
  int64_t threshold = 0;
  std::string reward;
  // The picture behind the reward.
  std::string imgBg;
  ArenaRewardStatus status = ArenaRewardStatus::kUnfinish;

  const Value& getContent() const;
};

// The rewards that the player takes by hand: for the day's score, and for the season's highest rank.
class ArenaReward {
 public:
  void initRewards(const Value& seasonConfig);
  // Takes over the server's answer. If the answer doesn't say which rewards of a list are taken, the statuses in that
  // list stay as they were.
  void synchronize(const ArenaOwnRecord& told, int64_t score, int64_t highestRank);

  // Returns the rewards, the easiest first.
  const std::vector<ArenaRewardRecord>& getList(ArenaRewardType type) const {
    return type == ArenaRewardType::kScore ? _byScore : _byRank;
  }
  bool hasRedPointByType(ArenaRewardType type = ArenaRewardType::kScore) const;
  // Returns the index of the first score reward that isn't reached, or of the last one if all are reached.
  int getFirstUnfinishIndex() const;
  // Returns the index of the first reward that can be taken, otherwise of the first that isn't reached, otherwise 0.
  int findNext(ArenaRewardType type) const;
  const Value& getTotalIncome() const { return _totalIncome; }

 private:
  std::vector<ArenaRewardRecord> _byScore, _byRank;
  Value _totalIncome;
};
