#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/events/activity/view/screens/ActivityScreens.h"

class ActivitySystem;
class DevelopSystem;

// Base of an event's own full screen, which comes and goes with its event. {`activityId`}; without one that runs, the
// live event of the screen's kind.
class ActivityAreaMediator : public QelAreaViewMediator {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  explicit ActivityAreaMediator(std::vector<std::string_view> types) : _types(std::move(types)) {}

  // Once, when the record is there.
  virtual void setupView() = 0;
  // The text key of what he is told when the event ends, if it has words of its own.
  virtual std::string_view getEndText() const { return {}; }
  virtual void goBack() { dismiss(); }

  template <class T>
  T& getActivity() const {
    return dynamic_cast<T&>(*_activity);
  }
  void bindTopBar(std::vector<std::string> currencies, std::string title = {});
  // On the label "main.txt_time".
  void startCountdown();
  // On the node "main.btn_rules": the text keys that a record of "ConfigValue" lists.
  void bindRules(std::string configId, const Value& params = {});
  // The node of a blue button, which gets that text.
  void bindSideButton(std::string_view path, std::string_view textKey, Callback<void()> onClick);
  // For an answer that the screen plays out itself; a plain prize is shown by `ActivityScreens::act`.
  void send(int subCommand, Value params = {}, Callback<void(const Value& data)> onDone = {},
            Callback<void()> onRefused = {});
  // Now, and after each reset. What comes changes the player, as every answer does.
  void keepFresh();

  Inject<ActivitySystem> _activitySystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Ref<BaseActivity> _activity;

 private:
  void requestFresh();
  void leaveEnded();

  std::vector<std::string_view> _types;
};
