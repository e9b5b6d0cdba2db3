#pragma once

#include <cstdint>
#include <string_view>

// The energy that stages cost comes back by itself, a point each period, up to what the player's level allows.
struct Energy {
  static constexpr std::string_view kItemId = "IR_Power";

  int64_t count = 0;
  // When the last point came back; 0 while it is full.
  int64_t recoverTime = 0;

  // In seconds.
  static int64_t getPeriod();
  static int64_t getLimit(int64_t playerLevel);
  // What the player gets for rising by so many levels.
  static int64_t getLevelUpGift(int64_t levels);
  // How it is by now.
  Energy recovered(int64_t playerLevel, int64_t now) const;
};
