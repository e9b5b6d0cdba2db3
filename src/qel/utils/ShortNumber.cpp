#include "qel/utils/ShortNumber.h"

#include "foundation/Split.h"
#include "qel/base/text/Strings.h"

std::string FormatNumberToKMB(int64_t number) {
  if (number < 0) return "-" + FormatNumberToKMB(number == INT64_MIN ? INT64_MAX : -number);
  if (number <= 99999) return std::to_string(number);
  // The text "1000 K M B" holds the factor from one unit to the next, and the signs of the units.
  const std::string text = Strings::get("Number_Units");
  const std::vector<std::string> units = split(text, " ");
  const int64_t step = std::max<int64_t>(Value(units[0]).asInt(), 2);
  int64_t size = 1;
  size_t unit = 0;
  for (; unit + 1 < units.size() && number / size >= step; ++unit) size *= step;
  std::string shown = std::to_string(number / size);
  if (int64_t tenth = number % size * 10 / size) shown += "." + std::to_string(tenth);
  return unit == 0 ? shown : shown + units[unit];
}
