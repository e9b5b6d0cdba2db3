#pragma once

#include <map>
#include <set>

#include "story/Screens.h"

namespace story {

// What guides know of the screens: the controls that screens have registered, and the names that they have reported.
class GuideLinks {
 public:
  explicit GuideLinks(const Screens& screens) : _screens(screens) {}

  // Registers a control, in place of an older one with the same id. `handler` gets the taps of the guide. Without it,
  // the control itself does.
  void setClickEnv(std::string_view id, Node* control, Node::TouchHandler handler);
  enum class ControlState {
    kMissing,
    kCovered,
    kReady,
    // The player has left the control's screen, which was open at some time since a guide last began or lit a control.
    kLeft,
  };
  ControlState getState(std::string_view id);
  // Returns null if the control was never registered or doesn't exist any more.
  Node* getControl(std::string_view id) const;
  void passTouch(std::string_view id, TouchEventType type) const;

  // Called when a screen reports a name. Reported names are kept until a guide begins or lights its next control, since
  // a tap often makes its screen report before the step that waits for it has begun.
  void report(std::string_view name);
  bool wasReported(std::string_view name) const { return _reported.contains(name); }
  void onHighlightShown();
  void forgetReports();
  // Calls back once, at the next report of the name. `owner` may be gone by then, so the callback must check that
  // itself.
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
  // Updates what is known about the control's screen. Returns true if that screen is open now.
  bool look(ClickEnv& env) const;

  const Screens& _screens;
  std::map<std::string, ClickEnv, std::less<>> _envs;
  std::set<std::string, std::less<>> _reported;
  std::vector<Waiter> _waiters;
};

}  // namespace story
