#pragma once

#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

class Node;
class QelAreaViewMediator;
class ViewPart;

// What the screens of events share.
namespace ActivityScreens {

// The event of {`activityId`} or {`id`}, else the one of these types that runs; or nothing.
BaseActivity* find(const Injectable& screen, const Value& data, const std::vector<std::string_view>& types);
// That the event is over, in the usual words or in its own.
void tellOver(const Injectable& screen, std::string_view textKey = {});
// How a full screen goes with its event: a pause or a question that lies over it goes, too.
void leave(QelAreaViewMediator& screen);

// Sends a sub-command. On success the answer's `reward` or `rewards` are shown, and the callback gets the answer's
// data.
void act(Injectable& screen, const BaseActivity& activity, int subCommand, Value params = {},
         Callback<void(const Value& data)> onDone = {});

// The node "rules" of "asset/ui/rewards/rule_panel", with the paragraphs that a record of "ConfigValue" lists.
void bindRulePanel(Injectable& screen, Node* rules, std::string_view configId);

// Whole days, hours, minutes and seconds.
inline std::array<int64_t, 4> splitTime(int64_t seconds) {
  return {seconds / 86400, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60};
}

// At once, and then every second for as long as the screen is there.
void everySecond(ViewPart& screen, Callback<void()> tick);

}  // namespace ActivityScreens
