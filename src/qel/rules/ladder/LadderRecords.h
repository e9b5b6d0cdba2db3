#pragma once

#include <optional>
#include <string>

#include "qel/rules/ladder/LadderStanding.h"

// What the server tells of the ladder, and the game shows.

// A season's id is its running number.
struct LadderSeasonRecord {
  static LadderSeasonRecord fromValue(const Value& season);
  Value toValue() const;

  int id = 0;
  std::string configId;
  // "2030-05-04"
  std::string startDate, endDate;
  LadderSeasonState state = LadderSeasonState::kResting;
  // Nothing when it is closed all day.
  std::optional<int> openWeekDay;
};

// How his last match ended.
struct LadderResultRecord {
  static LadderResultRecord fromValue(const Value& result);
  Value toValue() const;

  bool hasWon = false;
  int64_t scoreChange = 0;
  Value rewards;
  // A player's card with his `grade`.
  Value rival;
};

// How the player himself stands.
struct LadderOwnRecord {
  static LadderOwnRecord fromValue(const Value& info);
  Value toValue() const;

  LadderStanding standing;
  // -1 without one.
  int64_t rank = -1;
  // Empty before his first match.
  std::string mostUsedHeroId;
};
