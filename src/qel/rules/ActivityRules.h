#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// What game and server agree on about events.
namespace ActivityRules {

// The feature of "UnlockSystem".
inline constexpr const char* kFeature = "Activity";
// The result code for an event that doesn't run.
inline constexpr int kOver = 10806;
// The push after which the game asks for all events.
inline constexpr int kChangedPush = 7480;
inline constexpr int64_t kDaySeconds = 86400;

// An event's id is that of its record in "Activity", this, and the number of the run.
inline constexpr std::string_view kRunMark = "%%%";

inline std::string getRealId(std::string_view id) { return std::string(id.substr(0, id.find(kRunMark))); }
inline std::string makeId(std::string_view realId, int64_t run) {
  return std::string(realId).append(kRunMark).append(std::to_string(run));
}
inline int64_t getRun(std::string_view id) {
  const size_t mark = id.find(kRunMark);
  return mark == id.npos ? 0 : Value(id.substr(mark + kRunMark.size())).asInt();
}
// A bare real id stands for whichever run there is.
inline bool names(std::string_view asked, std::string_view id) {
  return id.starts_with(asked) && (id.size() == asked.size() || id.substr(asked.size()).starts_with(kRunMark));
}

}  // namespace ActivityRules
