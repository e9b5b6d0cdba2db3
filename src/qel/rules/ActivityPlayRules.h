#pragma once

#include <algorithm>
#include <cstdint>

// What game and server agree on about the events that are played.

namespace DiceRules {

inline constexpr int kCells = 22, kBoxes = 6, kFaces = 6;
// The id of the item that stands for free rolls among the rewards of a dice roll.
inline constexpr const char* kFreePlay = "FG_DICE";

// Returns the cell that is `steps` cells ahead. Cells count from 1, the start, which follows the last one.
constexpr int getCellAfter(int cell, int steps) { return (cell - 1 + steps) % kCells + 1; }

}  // namespace DiceRules

namespace RainRules {

inline constexpr int kSeconds = 30, kPacketsASecond = 3;

}  // namespace RainRules

namespace TreasureRules {

enum class DrawType { kFree, kSkipCoolDown, kPaid };
inline constexpr int kLayers = 3;

// Returns the price for ending a cool-down early, rounded up. If half of the cool-down is left, it is half of
// `fullPrice`.
constexpr int64_t getSkipPrice(int64_t left, int64_t coolDown, int64_t fullPrice) {
  return coolDown > 0 ? (std::max<int64_t>(left, 0) * fullPrice + coolDown - 1) / coolDown : 0;
}

}  // namespace TreasureRules

namespace RaceRules {

inline constexpr int64_t kPercentACondition = 20, kMostSweeps = 50;

constexpr int64_t getScore(int64_t base, int64_t conditions) {
  return base * (100 + kPercentACondition * conditions) / 100;
}

}  // namespace RaceRules
