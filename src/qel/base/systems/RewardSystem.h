#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"
#include "qel/rules/RewardType.h"
#include "qel/rules/Rewards.h"

// What the tables tell about the things that a player can get. A `reward` is {`type`, `code`, `amount`}, as in tables
// and answers of the server, or {`id`, `amount`}, as in screens.
namespace RewardSystem {

std::string getName(const Value& reward);
std::string getNameById(std::string_view id);
// Returns the reward's colour as a number of `ColorType`, from 1 for white to 7.
int getQuality(const Value& reward);
// Returns the description: a list of texts if the reward's table holds a list of keys, else one text.
Value getFunctionDesc(const Value& reward);
// Returns the reward with its `id` and `rewardType`, as item tips expect it.
Value parseInfo(const Value& reward);
// Returns the rewards of several lists as one list. Equal rewards are summed, in the order in which they first came.
inline Value mergeRewards(const Value& lists) { return Rewards::merge(lists); }

// Returns the name of the table that has the id, or "" if none has.
std::string_view getConfigNameById(std::string_view id);
// Returns the colour of a rarity as a number of `ColorType`: for the rarity 11 that is 3, blue, for 12 it is 4, and so
// on up to 7.
int getQualityOfRarity(int64_t rarity);

}  // namespace RewardSystem
