#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"
#include "qel/rules/RewardType.h"
#include "qel/rules/Rewards.h"

// What a reward is. The values are those of server and tables.
// What tables tell about a thing that the player can get. Rewards come as {`type`, `code`, `amount`} from tables
// and the server, and as {`id`, `amount`} from screens; all functions take both.
namespace RewardSystem {

std::string getName(const Value& reward);
std::string getNameById(std::string_view id);
// As a ColorType: 1 white to 7 special.
int getQuality(const Value& reward);
// A text, or a list of texts.
Value getFunctionDesc(const Value& reward);
// {`id`, `rewardType`, `level`, `amount`}: what an item tip shows.
Value parseInfo(const Value& reward);
// One list in which equal rewards are summed, in the order in which they first came.
inline Value mergeRewards(const Value& lists) { return Rewards::merge(lists); }

// The table that knows the id; "" when none does.
std::string_view getConfigNameById(std::string_view id);
// Rarity 11 is blue, each one above the next colour.
int getQualityOfRarity(int64_t rarity);

}  // namespace RewardSystem
