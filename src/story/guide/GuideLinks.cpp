/*
 * Tells guides where a registered control stands, hands taps on to it, and wakes the steps that
 * wait for a screen's report. Registering, asking for the state and forgetting reports all go
 * through look, which refreshes the control's screen and whether it was seen open. A report is
 * stored before its waiters are called. Awaiting a name doesn't check reports already stored, so a
 * caller must ask wasReported first.
 */
#include "story/guide/GuideLinks.h"

#include "engine/stage/TouchDispatcher.h"

namespace story {
namespace {

// Returns the node itself, or the first part of it that takes touches. Null if there is none.
Node* findTouchable(Node& node) {
  // The search goes depth first, in child order. Hidden parts are skipped with all they contain,
  // but the node passed in isn't checked for visibility itself.
  if (node.isTouchEnabled()) return &node;
  for (const Ref<Node>& part : node.getChildren())
    if (Node* found = part->isVisible() ? findTouchable(*part) : nullptr) return found;
  return nullptr;
}

// True if the control is hidden or disabled.
bool isOutOfReach(Node& control) {
  const Node* target = findTouchable(control);
  return !control.isShown() || (target && !target->isEnabled());
}

}  // namespace

void GuideLinks::setClickEnv(std::string_view id, Node* control, Node::TouchHandler handler) {
  ClickEnv& env = _envs[std::string(id)] = {.control = control, .handler = std::move(handler)};
  look(env);
}

bool GuideLinks::look(ClickEnv& env) const {
  // The screen is looked up only while the control runs. Afterwards the last known one stays, so a
  // control that vanished with its screen can still count as left.
  if (env.control && env.control->isRunning()) env.screen = _screens.findScreenOf(*env.control);
  const bool isOpen = _screens.isOpen(env.screen.get());
  env.wasThere |= isOpen;
  return isOpen;
}

GuideLinks::ControlState GuideLinks::getState(std::string_view id) {
  const auto found = _envs.find(id);
  if (found == _envs.end()) return ControlState::kMissing;
  ClickEnv& env = found->second;
  if (!look(env)) return env.wasThere ? ControlState::kLeft : ControlState::kMissing;
  if (!env.control || !env.control->isRunning()) return ControlState::kMissing;
  // If there is a handler, the control itself may be hidden.
  if (!env.handler && isOutOfReach(*env.control)) return ControlState::kCovered;
  return _screens.isInFront(env.screen.get()) ? ControlState::kReady : ControlState::kCovered;
}

Node* GuideLinks::getControl(std::string_view id) const {
  const auto found = _envs.find(id);
  return found == _envs.end() ? nullptr : found->second.control.get();
}

void GuideLinks::passTouch(std::string_view id, TouchEventType type) const {
  const Ref<Node> control = getControl(id);
  if (!control) return;
  // The handler is copied before the call, since it may register the same id again and so replace
  // the entry it came from.
  if (const Node::TouchHandler handler = _envs.find(id)->second.handler) return handler(control.get(), type);
  const Ref<Node> target = findTouchable(*control);
  if (target && target->isEnabled())
    TouchDispatcher::send(*target, type,
                          target->convertToWorldSpace({target->getWidth() / 2, target->getHeight() / 2}));
}

void GuideLinks::report(std::string_view name) {
  _reported.emplace(name);
  std::vector<Callback<void()>> due;
  // Waiters leave the list before any callback runs, because a callback may await again and change
  // the list. Waiters whose owner is gone are dropped too, whatever their name.
  std::erase_if(_waiters, [&](const Waiter& waiter) {
    if (waiter.name == name) due.push_back(waiter.callback);
    return waiter.name == name || !waiter.owner;
  });
  for (const Callback<void()>& callback : due) callback();
}

void GuideLinks::onHighlightShown() { forgetReports(); }

void GuideLinks::forgetReports() {
  _reported.clear();
  for (auto& [id, env] : _envs) {
    // Cleared first, then set again by look if the screen is open right now. Only earlier visits
    // are forgotten.
    env.wasThere = false;
    look(env);
  }
}

void GuideLinks::await(std::string name, const Object* owner, Callback<void()> callback) {
  _waiters.push_back({std::move(name), owner, std::move(callback)});
}

}  // namespace story
