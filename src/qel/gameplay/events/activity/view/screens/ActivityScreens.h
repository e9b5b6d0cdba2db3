#pragma once

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

class Node;
class QelAreaViewMediator;
class ViewPart;

// Functions that the screens of events share.
namespace ActivityScreens {

// Returns the event that `data` names as `activityId` or `id`, if it has one of these types; else a live event of one
// of them; null if there is none.
BaseActivity* find(const Injectable& screen, const Value& data, const std::vector<std::string_view>& types);
// Tells the player that the event is over. `textKey` replaces the usual text.
void tellOver(const Injectable& screen, std::string_view textKey = {});
// Closes a full screen whose event has ended, together with the popups over it.
void leave(QelAreaViewMediator& screen);

// Sends the event's action with that number. On success, shows the `reward` or `rewards` of the answer, then calls back
// with the answer's data.
void act(Injectable& screen, const BaseActivity& activity, int subCommand, Value params = {},
         Callback<void(const Value& data)> onDone = {});

// Sets up the node "rules" of "asset/ui/rewards/rule_panel" with the texts whose keys a record of "ConfigValue" lists.
void bindRulePanel(Injectable& screen, Node* rules, std::string_view configId);

// Returns whole days, and the hours, minutes and seconds that remain.
inline std::array<int64_t, 4> splitTime(int64_t seconds) {
  return {seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60};
}

// Calls `tick` now, and then every second as long as the screen exists.
void everySecond(ViewPart& screen, Callback<void()> tick);

}  // namespace ActivityScreens
