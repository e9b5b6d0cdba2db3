#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "vosk/BaseViewMediator.h"

class ActivityMediator;
class ActivitySystem;

// Base of the hub's pages. A page names its layout, whose node "main" has 864 x 500 points, in a static `kLayout`. It
// lives while the hub shows it: `onRegister`, `setupView`, `resume` after each screen above, `onRemove`.
class BaseActivityMediator : public BaseViewMediator {
 public:
  struct Setup {
    Ref<BaseActivity> activity;
    ActivityMediator* mediator;
  };
  // An override calls this first; it hands "main" to the hub.
  virtual void setupView(const Setup& setup);
  virtual void resume() {}
  // Leaves the hub.
  void close();
  void showRewardView(const Value& rewards);

 protected:
  template <class T = BaseActivity>
  T& getActivity() const {
    return dynamic_cast<T&>(*_activity);
  }
  void setupViewAdjustShow();
  // Fills a copy of "asset/ui/activity/head": poster, name, times and description. Gives the description's height.
  float fillHead(Node* head);
  // Its lines keep to the top.
  static void resizeHead(Node* head, float height);

  Inject<ActivitySystem> _activitySystem{this};
  Ref<BaseActivity> _activity;
  ActivityMediator* _hub = nullptr;
};
