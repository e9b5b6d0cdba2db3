#pragma once

#include <map>
#include <set>

#include "story/Screens.h"

namespace story {

// All that guides know of the screens: the controls that they have registered, and what they have reported.
class GuideLinks {
 public:
  explicit GuideLinks(const Screens& screens) : _screens(screens) {}

  // The newest of an id holds. Without a handler the control gets the touches itself.
  void setClickEnv(std::string_view id, Node* control, Node::TouchHandler handler);
  enum class ControlState {
    kMissing,
    kCovered,
    kReady,
    // It was there since the latest highlight, but the player has gone on alone.
    kLeft,
  };
  ControlState getState(std::string_view id);
  // Nothing when it is gone.
  Node* getControl(std::string_view id) const;
  void passTouch(std::string_view id, TouchEventType type) const;

  // A guided tap often makes its screen report before the step that waits has begun. So names are kept from one
  // highlight to the next.
  void report(std::string_view name);
  bool wasReported(std::string_view name) const { return _reported.contains(name); }
  void onHighlightShown();
  void forgetReports();
  // Called once, when the name is reported; `owner` may have gone by then.
  void await(std::string name, const Object* owner, Callback<void()> callback);

 private:
  struct ClickEnv {
    WeakRef<Node> control, screen;
    Node::TouchHandler handler;
    bool wasThere = false;
  };
  struct Waiter {
    std::string name;
    WeakRef<Object> owner;
    Callback<void()> callback;
  };
  // Whether its screen is open now.
  bool look(ClickEnv& env) const;

  const Screens& _screens;
  std::map<std::string, ClickEnv, std::less<>> _envs;
  std::set<std::string, std::less<>> _reported;
  std::vector<Waiter> _waiters;
};

}  // namespace story
