#pragma once

#include <cstdint>
#include <string>

namespace ArenaTimes {

// The two largest units: "2d5h", "1h", "2m5s".
std::string getRankTimeStr(int64_t seconds);
// "3 h 20 min ago"
std::string describeAge(int64_t seconds);

}  // namespace ArenaTimes
