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
  // Dates such as "2030-05-04".
  std::string startDate, endDate;
  LadderSeasonState state = LadderSeasonState::kResting;
  // Today's weekday, from 1 for Sunday, or std::nullopt if the ladder stays closed today.
  std::optional<int> openWeekDay;
};

// How the player's last match on the ladder ended.
struct LadderResultRecord {
  static LadderResultRecord fromValue(const Value& result);
  Value toValue() const;

  bool hasWon = false;
  int64_t scoreChange = 0;
  Value rewards;
  // The rival's player card, with `grade`.
  Value rival;
};

// How the player stands on the ladder.
struct LadderOwnRecord {
  static LadderOwnRecord fromValue(const Value& info);
  Value toValue() const;

  LadderStanding standing;
  // The player's rank, or -1 without one.
  int64_t rank = -1;
  // The hero whom the player has used most, or "" before the first match.
  std::string mostUsedHeroId;
};
