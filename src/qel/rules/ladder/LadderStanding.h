#pragma once

#include "foundation/Value.h"
#include "qel/rules/RealTimeRules.h"

// Where a player stands on the ladder, by the table "RTPKGrade".
//
// At a grade's `ScoreHigh` he rises: at once, or where it has `UpgradeMatch` by a series. At its `ScoreLow` the score
// stops, and only a further loss costs the grade. The highest grade goes by the score alone.
struct LadderStanding {
  int grade = 1;
  int64_t score = 0;
  kLadderChallengeStatus state = kLadderChallengeStatus::kNormal;
  // Of the running series: 1 for a win, 0 for a loss.
  Value series = Value::list();
  int64_t wins = 0, matches = 0, streak = 0;

  // {grade, score, challengeState, promoteHistory, win, matches, winStreak}
  static LadderStanding fromValue(const Value& data);
  Value toValue() const;

  void win();
  void lose();
  // At the bottom of a lower grade, with nothing played yet.
  LadderStanding forNextSeason() const;

 private:
  const Value& getConfig() const;
  void playSeries(bool hasWon);
};
