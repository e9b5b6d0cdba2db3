#pragma once

#include "foundation/Value.h"

// The player's best heroes are the elites. A hero in a slot of "studyGroup" counts as having at least the lowest
// quality and the lowest level among the elites. Slots count from 1.
namespace StudyGroupRules {

inline constexpr int kEliteCount = 6;
// The `consumeType` of a request that pays for a slot with the item of the slot's record.
inline constexpr int kPayWithItem = 1;

struct Elite {
  std::string id;
  int quality = 0, level = 0;

  // Orders elites: the better quality first, then the higher level, then the smaller id.
  bool ranksBefore(const Elite& other) const;
};

int getFreeSlots();
int64_t getCoolDownSeconds();
int64_t getFullQuickenCost();
// Returns the diamonds that end a cool-down now. Any time that is left costs at least one.
int64_t getQuickenCost(double secondsLeft);
// Returns the slot's record in "CramSchool", or `Value()` for a slot that is free. Slots beyond the last one get the
// last record.
const Value& getUnlockConfig(int slot);
// Returns the slot's price as a list of {`id`, `amount`}; an empty list if it is free.
Value getUnlockCosts(int slot);

}  // namespace StudyGroupRules
