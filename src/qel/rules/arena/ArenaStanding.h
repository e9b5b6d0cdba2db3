#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/rules/ArenaTeamType.h"

// How the season stands, and the player in it. Answers may hold a part of a record: `with` keeps what they don't tell.

enum class ArenaState { kOpen = 1, kSleep = 2 };

struct ArenaSeasonRecord {
  static ArenaSeasonRecord fromValue(const Value& data) { return ArenaSeasonRecord().with(data); }
  ArenaSeasonRecord with(const Value& told) const;
  Value toValue() const;

  int64_t id = 0;
  // A record of "ArenaSeason".
  std::string configId;
  ArenaState state = ArenaState::kOpen;
  int64_t startTime = 0, sleepTime = 0, overTime = 0;
};

struct ArenaOwnRecord {
  static ArenaOwnRecord fromValue(const Value& data) { return ArenaOwnRecord().with(data); }
  ArenaOwnRecord with(const Value& told) const;
  Value toValue() const;

  // -1: unranked.
  int64_t rank = -1, highestRank = -1;
  int64_t score = 0, combat = 0;
  std::string avatarId, headId;
  bool hasUnreceived = false, hasTip = false, wantsTip = false;

  int64_t worshipsLeft = 0;
  // Rids of those whom he has worshipped, and the heroes lent for it by id.
  Value worships, helpHeroes;
  // For each `ArenaTeamType` a list of team data.
  Value teams;

  // Indexes of the rewards that he has taken for the score and for the highest rank, and what the latter gave.
  Value takenForScore, takenForRank, rankIncome;
};

struct ArenaChallengeCounts {
  ArenaChallengeCounts with(const Value& told) const;
  Value toValue() const;

  int64_t challengeTime = 0, maxChallengeTime = 0, buyChallengeTimes = 0, buyChangeTimes = 0;
  std::string declareText;
};

// How the last season ended.
struct ArenaRestRecord {
  static ArenaRestRecord fromValue(const Value& sleep);
  Value toValue() const;

  // Of `ArenaOppoRecord`.
  Value podium;
  int64_t rank = -1;
  bool hasReward = false;
};
