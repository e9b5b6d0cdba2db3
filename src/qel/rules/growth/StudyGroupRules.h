#pragma once

#include "foundation/Value.h"

// The player's best heroes are the elites. Whoever sits in a slot of "studyGroup" counts with the lowest quality and
// the lowest level among them. Slots count from 1.
namespace StudyGroupRules {

inline constexpr int kEliteCount = 6;
// How a slot is paid: with the item of its record.
inline constexpr int kPayWithItem = 1;

struct Elite {
  std::string id;
  int quality = 0, level = 0;

  // The better quality, then the higher level, then the smaller id.
  bool ranksBefore(const Elite& other) const;
};

int getFreeSlots();
int64_t getCoolDownSeconds();
int64_t getFullQuickenCost();
// In diamonds; any part of a cool-down costs at least one.
int64_t getQuickenCost(double secondsLeft);
// Its record in "CramSchool"; nothing for a free one.
const Value& getUnlockConfig(int slot);
// The same as a list of {`id`, `amount`}.
Value getUnlockCosts(int slot);

}  // namespace StudyGroupRules
