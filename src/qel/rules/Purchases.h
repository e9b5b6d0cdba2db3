#pragma once

#include <cstdint>
#include <string_view>

// What can be bought several times a day gets dearer each time: a list of prices in "ConfigValue", of which
// the last one repeats.
namespace Purchases {

// Of the next `times` ones together, after `bought` earlier ones.
int64_t getPrice(std::string_view priceList, int64_t bought, int64_t times = 1);
// How often a VIP level may buy, by the column of "Vip".
int64_t getMost(std::string_view column, int64_t vipLevel);

}  // namespace Purchases
