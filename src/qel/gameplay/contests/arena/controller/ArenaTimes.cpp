#include "qel/gameplay/contests/arena/controller/ArenaTimes.h"

#include "engine/nodes/RichText.h"
#include "foundation/Format.h"
#include "qel/base/text/Strings.h"

namespace {

std::string nameTimeUnit(char unit) {
  return Strings::get(unit == 'd'   ? "Arena_UnitDay"
                      : unit == 'h' ? "Arean_Text68"
                      : unit == 'm' ? "Arean_Text69"
                                    : "Arean_Text70");
}

}  // namespace

std::vector<ArenaTimes::Part> ArenaTimes::getTimeList(int64_t seconds, bool isRetain) {
  const auto plain = [](char unit, int64_t count) { return Part{unit, std::to_string(count)}; };
  const auto padded = [](char unit, int64_t count) {
    return Part{unit, (count < 10 ? "0" : "") + std::to_string(count)};
  };
  const int64_t hours = seconds % 86400 / 3600;
  if (seconds < 0) return {};
  if (seconds < 60) return {padded('s', seconds)};
  if (seconds < 3600) return {padded('m', seconds / 60), padded('s', seconds % 60)};
  if (seconds < 86400) return {plain('h', hours), plain('m', seconds % 3600 / 60)};
  if (isRetain && hours > 0) return {plain('d', seconds / 86400), plain('h', hours)};
  return {plain('d', seconds / 86400)};
}

void ArenaTimes::showTimePanel(RichText& row, int64_t seconds, const PanelStyle& style) {
  const auto sized = [](int size, const std::string& text) {
    return StringFormat("<font size='{}'>{}</font>", size, text);
  };
  const int unitSize = style.fontSize + style.fontSizeAdd;
  std::string markup = sized(unitSize, style.prefixStr);
  for (const Part& part : getTimeList(seconds, style.isRetain))
    markup += sized(style.fontSize, " " + part.value) + sized(unitSize, nameTimeUnit(part.unit));
  markup = "<outline color='#1b2440' size='2'>" + markup + "</outline>";
  if (markup != row.getString()) row.setString(markup);
}

std::string ArenaTimes::getRankTimeStr(int64_t seconds) {
  std::string text;
  for (const Part& part : getTimeList(seconds, true))
    if (const int count = std::stoi(part.value); count > 0 || text.empty())
      text += std::to_string(count) + nameTimeUnit(part.unit);
  return text;
}

std::string ArenaTimes::getReportTimeStr(int64_t age) {
  const int64_t hours = age / 3600, minutes = age % 3600 / 60;
  if (hours >= 24) return Strings::get("Arean_Text106", {{"day", hours / 24}});
  if (hours > 0)
    return Strings::get(minutes > 0 ? "Arean_Text125" : "Arean_Text104", {{"hour", hours}, {"minute", minutes}});
  return minutes > 5 ? Strings::get("Arean_Text105", {{"minute", minutes}}) : Strings::get("Arena_JustNow");
}

std::string ArenaTimes::getTimesStr(int64_t number) {
  return number == -1 ? Strings::get("Arena_Unranked") : std::to_string(number);
}
