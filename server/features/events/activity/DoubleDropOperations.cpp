#include <algorithm>

#include "server/features/events/activity/Activities.h"
#include "server/player/Drops.h"

namespace {

double getDoubleDropRate(Record& player, std::string_view place) {
  for (const RunningActivity& activity : Activities::findByType(player, "RESOURCEDOUBLE")) {
    const Value places = activity.getSetting("evn");
    if (std::ranges::count(places.items(), place, &Value::text) > 0) return activity.getSetting("rate").asNumber(1);
  }
  return 1;
}

}  // namespace

extern const Operations kDoubleDropOperations = Operations().on(Drops::kRate, getDoubleDropRate);
