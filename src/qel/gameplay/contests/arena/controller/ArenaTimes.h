#pragma once

#include <cstdint>
#include <string>
#include <vector>

class RichText;

namespace ArenaTimes {

struct Part {
  // The unit: 'd', 'h', 'm' or 's'.
  char unit;
  // The number, which has two digits if the whole time is below an hour.
  std::string value;
  bool operator==(const Part&) const = default;
};
// Returns the one or two largest units of a time, or nothing for a negative time. Days are followed by hours only with
// `isRetain`.
std::vector<Part> getTimeList(int64_t seconds, bool isRetain = false);

struct PanelStyle {
  int fontSize = 30;
  // How much larger the units' font is than that of the numbers.
  int fontSizeAdd = -3;
  std::string prefixStr;
  bool isRetain = false;
};
// Writes a time into the row, with large numbers and smaller units.
void showTimePanel(RichText& row, int64_t seconds, const PanelStyle& style);

// Returns a time as a text, such as "2d5h", "1h" or "2m5s".
std::string getRankTimeStr(int64_t seconds);
// Returns how long ago a report was made, such as "3 h 20 min ago". `age` is in seconds.
std::string getReportTimeStr(int64_t age);
// Returns a rank as a text. -1 becomes the word for "unranked".
std::string getTimesStr(int64_t number);

}  // namespace ArenaTimes
