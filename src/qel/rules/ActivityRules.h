#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// What game and server agree on about events.
namespace ActivityRules {

// The id of the events' record in "UnlockSystem".
inline constexpr const char* kFeature = "Activity";
// The result code for an event that doesn't run.
inline constexpr int kOver = 10806;
// The push after which the game asks for all events.
inline constexpr int kChangedPush = 7480;
inline constexpr int64_t kDaySeconds = 86400;

// The mark between the two parts of an event's id: the id of its record in "Activity", and the number of its run.
inline constexpr std::string_view kRunMark = "%%%";

inline std::string getRealId(std::string_view id) { return std::string(id.substr(0, id.find(kRunMark))); }
inline std::string makeId(std::string_view realId, int64_t run) {
  return std::string(realId).append(kRunMark).append(std::to_string(run));
}
inline int64_t getRun(std::string_view id) {
  const size_t mark = id.find(kRunMark);
  return mark == id.npos ? 0 : Value(id.substr(mark + kRunMark.size())).asInt();
}
// True if `asked` is the event's id, or its id without the run, which stands for any run.
inline bool names(std::string_view asked, std::string_view id) {
  return id.starts_with(asked) && (id.size() == asked.size() || id.substr(asked.size()).starts_with(kRunMark));
}

}  // namespace ActivityRules
