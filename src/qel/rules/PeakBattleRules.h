#pragma once

#include "foundation/Value.h"

// When the peak battle is fought, and what a fight and a score are worth. Times are server seconds.
namespace PeakBattleRules {

inline constexpr int kMarksSpent = 51701, kHeroUsedUp = 51702, kNotMatched = 51703;

// Every day but Monday.
bool isBattleDay(int64_t time);
// Both ends of the daily window lie outside it.
bool isBattleTime(int64_t time);

// The highest record of "TopBattle" that the score reaches; nothing below all of them.
const Value& findTier(int64_t score);

struct ScoreChange {
  int64_t winScore = 0, winningStreak = 0, weakBeatWinScore = 0;
  int64_t loseScore = 0, weakBeatLoseScore = 0;

  int64_t getSum() const { return winScore + winningStreak + weakBeatWinScore - loseScore + weakBeatLoseScore; }
};
ScoreChange rateWin(int64_t winsBefore, bool wasWeaker);
ScoreChange rateLoss(bool wasWeaker);

}  // namespace PeakBattleRules
