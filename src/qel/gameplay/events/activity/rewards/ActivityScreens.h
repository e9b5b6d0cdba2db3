#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/activity/model/ActivityTask.h"
#include "qel/gameplay/events/activity/model/BaseActivity.h"

// What the screens of events share.
namespace ActivityScreens {

// The event of {`activityId`} or {`id`}, else the one of that type that runs. When there is none he is told so.
BaseActivity* find(const Injectable& screen, const Value& data, std::string_view type);

// Sends a sub-command. On success the answer's `reward` is shown, and the callback gets the answer's data.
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

// A popup that shows one event, and goes with it. The record names its `kType`.
template <class Record>
class ActivityPopupMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) final {
    QelPopupViewMediator::enterWithData(data);
    _activity = Ref<Record>(dynamic_cast<Record*>(ActivityScreens::find(*this, data, Record::kType)));
    if (!_activity) return close();
    _activity->whenClosed(whileAlive([this] { close(); }));
    setupView(data);
  }

 protected:
  virtual void setupView(const Value& data) = 0;
  Ref<Record> _activity;
};

// The same for a full screen.
template <class Record>
class ActivityAreaMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) final {
    QelAreaViewMediator::setupUIViewHierarchy(data);
    _activity = Ref<Record>(dynamic_cast<Record*>(ActivityScreens::find(*this, data, Record::kType)));
    if (!_activity) return;
    _activity->whenClosed(whileAlive([this] { dismiss(); }));
    setupView();
  }
  void didFinishLaunching(ViewTransitionType) final {
    if (!_activity) dismiss();
  }

 protected:
  virtual void setupView() = 0;
  Ref<Record> _activity;
};
