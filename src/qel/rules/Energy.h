#pragma once

#include <cstdint>
#include <string_view>

// The energy that stages cost. One point comes back in each period, up to a limit that depends on the player's level.
struct Energy {
  static constexpr std::string_view kItemId = "IR_Power";

  int64_t count = 0;
  // The time from which the next point's period counts, in server seconds; 0 while the energy is full.
  int64_t recoverTime = 0;

  // Returns the seconds in which one point comes back.
  static int64_t getPeriod();
  static int64_t getLimit(int64_t playerLevel);
  // Returns the energy that the player gets for rising by `levels` levels.
  static int64_t getLevelUpGift(int64_t levels);
  // Returns the energy at `now`, with the points that have come back.
  Energy recovered(int64_t playerLevel, int64_t now) const;
};
