#include "qel/utils/ShortNumber.h"

std::string FormatNumberToKMB(int64_t number) {
  if (number < 0) return "-" + FormatNumberToKMB(number == INT64_MIN ? INT64_MAX : -number);
  if (number <= 99999) return std::to_string(number);
  constexpr struct {
    int64_t size;
    char sign;
  } kUnits[] = {{1000000000, 'B'}, {1000000, 'M'}, {1000, 'K'}};
  for (const auto& unit : kUnits) {
    if (number < unit.size) continue;
    std::string text = std::to_string(number / unit.size);
    if (int64_t tenth = number % unit.size * 10 / unit.size) text += "." + std::to_string(tenth);
    return text + unit.sign;
  }
  return {};
}
