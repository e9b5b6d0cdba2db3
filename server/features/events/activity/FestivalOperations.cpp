#include "server/features/events/activity/ActivityTasks.h"
#include "server/player/Inventory.h"
#include "server/player/Shares.h"

namespace {

// Leaves the veteran something claimed, something to claim and something open in each list.
void visitFestival(Record& veteran) {
  Inventory::give(veteran, "IM_Lantern", 45);
  for (const char* id : {"SchoolFestival", "MorningDrill", "LanternRounds"})
    if (std::optional<RunningActivity> activity = Activities::find(veteran, id)) {
      const Value& tasks = Activities::getRowsOf("ActivityTask", id);
      ActivityTasks::finish(*activity, tasks[0]["Id"].text(), true);
      ActivityTasks::finish(*activity, tasks[1]["Id"].text(), false);
    }
  if (std::optional<RunningActivity> market = Activities::find(veteran, "LanternMarket"))
    market->set("exchangeList.Market_Chest.amount", 0);
}

}  // namespace

extern const Operations kFestivalOperations =
    Operations().on(Shares::kVeteran, "festival", Shares::kEvents, visitFestival);
