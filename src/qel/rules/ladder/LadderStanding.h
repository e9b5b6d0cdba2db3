#pragma once

#include "foundation/Value.h"
#include "qel/rules/RealTimeRules.h"

// Where a player stands on the ladder, by the table "RTPKGrade".
//
// At a grade's `ScoreHigh` the player rises to the next one: at once, or by a series of matches if the grade has
// `UpgradeMatch`. At its `ScoreLow` the score stops falling, and only a further loss costs the grade. In the highest
// grade only the score counts.
struct LadderStanding {
  int grade = 1;
  int64_t score = 0;
  kLadderChallengeStatus state = kLadderChallengeStatus::kNormal;
  // The results in the running series: 1 for a win, 0 for a loss.
  Value series = Value::list();
  int64_t wins = 0, matches = 0, streak = 0;

  // Reads {grade, score, challengeState, promoteHistory, win, matches, winStreak}. `toValue` writes the same.
  static LadderStanding fromValue(const Value& data);
  Value toValue() const;

  void win();
  void lose();
  // Returns how the player begins the next season: some grades lower, but not below the first, at the grade's lowest
  // score and with no matches played.
  LadderStanding forNextSeason() const;

 private:
  const Value& getConfig() const;
  void playSeries(bool hasWon);
};
