#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"
#include "vosk/BaseViewMediator.h"

class ActivityMediator;
class ActivitySystem;

// Base of the hub's pages. A page names its layout in a static `kLayout`; the layout's node "main" has 864 x 500
// points. The hub calls `onRegister` and `setupView` when it opens the page, `resume` when the player comes back from
// another screen, and `onRemove` at the end.
class BaseActivityMediator : public BaseViewMediator {
 public:
  struct Setup {
    Ref<BaseActivity> activity;
    ActivityMediator* mediator;
  };
  // Fits the page into the hub. An override calls this first.
  virtual void setupView(const Setup& setup);
  virtual void resume() {}
  // Closes the whole hub.
  void close();
  void showRewardView(const Value& rewards);

 protected:
  template <class T = BaseActivity>
  T& getActivity() const {
    return dynamic_cast<T&>(*_activity);
  }
  void setupViewAdjustShow();
  // Fills a copy of "asset/ui/activity/head" with poster, name, times and description. Returns the height of the
  // description.
  float fillHead(Node* head);
  // Sets the height of a head. Its lines stay at the top.
  static void resizeHead(Node* head, float height);

  Inject<ActivitySystem> _activitySystem{this};
  Ref<BaseActivity> _activity;
  ActivityMediator* _hub = nullptr;
};
