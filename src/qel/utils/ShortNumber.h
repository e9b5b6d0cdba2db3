#pragma once

#include <cstdint>
#include <string>

// Returns a count or a cost as players read it: in full up to 99999, then as "123.4K", "5M" or "1.2B", or in the units
// of their language. Further digits are cut off and not rounded, so that nobody sees more than there is.
std::string FormatNumberToKMB(int64_t number);
