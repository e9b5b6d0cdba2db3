#include "qel/rules/ActivityRules.h"
#include "server/features/events/activity/Activities.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"

namespace {

RunningActivity requireNamed(Call& call) {
  return Activities::require(call.player, call.text("activityId"), call["childId"] ? call.text("childId") : "");
}

Value sendAllActivities(Call& call) {
  if (const Value all = call.player["activities"]) call.player.set("activities", all);
  return {};
}

Value refreshActivity(Call& call) {
  RunningActivity activity = requireNamed(call);
  Activities::kRefresh.run(activity.getType(), activity);
  activity.touch();
  return {};
}

Value actInActivity(Call& call) {
  RunningActivity activity = requireNamed(call);
  const Value& params = call.map("params");
  const auto act = Activities::kAct.find(std::string(activity.getType()) + ":" + params["doActivityType"].asText());
  call.require(act != nullptr);
  Call subCommand(call.server, call.player, params);
  return act(subCommand, activity);
}

// Begins and ends events at a login even if none is due, since the tables may have changed since the player was last
// here.
void renewAtLogin(Call& call, Value&) { Activities::renew(call.player); }

}  // namespace

extern const Operations kActivityOperations =
    Operations()
        .splitting("activities")
        .lockedBy(ActivityRules::kFeature)
        .on(42400, sendAllActivities)
        .on(42401, refreshActivity)
        .on(42402, actInActivity)
        .on(Players::kCatchUp, Activities::renewIfDue)
        .on(Players::kOpened, ActivityRules::kFeature, Activities::renew)
        .on(Shares::kVeteran, "activityRuns", Shares::kEvents - 1, Activities::renew)
        .onLogin(renewAtLogin);
