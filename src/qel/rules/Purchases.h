#pragma once

#include <cstdint>
#include <string_view>

// Things that a player can buy several times, such as tries or seats. Their prices, one for each time, are a list in
// "ConfigValue", of which the last one repeats.
namespace Purchases {

// Returns the price of the next `times` purchases together, after `bought` earlier ones.
int64_t getPrice(std::string_view priceList, int64_t bought, int64_t times = 1);
// Returns how often a player of that VIP level may buy. `column` is a column of "Vip".
int64_t getMost(std::string_view column, int64_t vipLevel);

}  // namespace Purchases
