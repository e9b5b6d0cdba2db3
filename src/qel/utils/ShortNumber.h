#pragma once

#include <cstdint>
#include <string>

// Counts and costs as players read them: whole up to 99999, then "123.4K", "5M", "1.2B", or as
// their language counts. What is left over is cut, so nobody sees more than there is.
std::string FormatNumberToKMB(int64_t number);
