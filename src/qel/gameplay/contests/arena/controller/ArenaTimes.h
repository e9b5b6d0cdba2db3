#pragma once

#include <cstdint>
#include <string>
#include <vector>

class RichText;

namespace ArenaTimes {

struct Part {
  // 'd', 'h', 'm' or 's'
  char unit;
  // Below an hour of two digits.
  std::string value;
  bool operator==(const Part&) const = default;
};
// The one or two largest units; days have their hours only with `isRetain`. Nothing for a negative time.
std::vector<Part> getTimeList(int64_t seconds, bool isRetain = false);

struct PanelStyle {
  int fontSize = 30;
  // Of the units, against the numbers.
  int fontSizeAdd = -3;
  std::string prefixStr;
  bool isRetain = false;
};
// The same as a row: large numbers, smaller units.
void showTimePanel(RichText& row, int64_t seconds, const PanelStyle& style);

// "2d5h", "1h", "2m5s"
std::string getRankTimeStr(int64_t seconds);
// "3 h 20 min ago", of so many seconds.
std::string getReportTimeStr(int64_t age);
// A count or a rank; -1 is none.
std::string getTimesStr(int64_t number);

}  // namespace ArenaTimes
