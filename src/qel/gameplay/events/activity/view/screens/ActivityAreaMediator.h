#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"

class ActivitySystem;
class DevelopSystem;

// Base of an event's own full screen, which closes when the event ends. Takes {`activityId`}. If there is no such
// event, it shows the live event of the screen's types.
class ActivityAreaMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  explicit ActivityAreaMediator(std::vector<std::string_view> types) : _types(std::move(types)) {}

  // Called once, when the event's data are there.
  virtual void setupView() = 0;
  // Returns the key of the text that tells the player of the event's end; "" for the usual text.
  virtual std::string_view getEndText() const { return {}; }
  virtual void goBack() { dismiss(); }

  template <class T>
  T& getActivity() const {
    return dynamic_cast<T&>(*_activity);
  }
  void bindTopBar(std::vector<std::string> currencies, std::string title = {});
  // Starts the countdown to the event's end on the label "main.txt_time".
  void startCountdown();
  // Lets the node "main.btn_rules" open the rules: the texts whose keys a record of "ConfigValue" lists.
  void bindRules(std::string configId, const Value& params = {});
  // Makes a blue button on that node, with the text of that key.
  void bindSideButton(std::string_view path, std::string_view textKey, Callback<void()> onClick);
  // Sends the event's action with that number. The screen shows the answer itself. For an answer that is only a reward,
  // use `ActivityScreens::act`, which shows it.
  void send(int subCommand, Value params = {}, Callback<void(const Value& data)> onDone = {},
            Callback<void()> onRefused = {});
  // Requests the event's data now and whenever another day has begun. When they have come, EVT_PLAYER_SYNCHRONIZED and
  // then EVT_ACTIVITY_REQUESTBYID_SUCC are dispatched.
  void keepFresh();

  Inject<ActivitySystem> _activitySystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Ref<BaseActivity> _activity;

 private:
  void requestFresh();
  void leaveEnded();

  std::vector<std::string_view> _types;
};
