#include "qel/assets/tips/Hint.h"

#include "engine/nodes/Actions.h"
#include "qel/assets/actions/ActionLibrary.h"

namespace {

constexpr int kPressTag = 10010;
constexpr float kTapSeconds = 0.3f, kMostSeconds = 60;

// Returns true if the touch was a mere tap. Then the hint stays until the next tap, but no longer than a minute, and
// the action `end` runs.
bool stayAfterTap(Node& hint, TouchEventType type, const Ref<Action>& end) {
  const bool isTap = type == TouchEventType::kEnded && hint.getActionByTag(kPressTag);
  hint.stopActionByTag(kPressTag);
  if (isTap) hint.runAction(act::sequence({WaitForTapAction(kMostSeconds), end}));
  return isTap;
}

}  // namespace

void Hint::press(Node& tip) { tip.runAction(act::delay(kTapSeconds)->tagWith(kPressTag)); }

void Hint::letGo(Node& tip, TouchEventType type) {
  if (!stayAfterTap(tip, type, act::removeSelf())) tip.removeFromParent();
}

void Hint::showWhileHeld(Node& panel, TouchEventType type) {
  if (type == TouchEventType::kMoved) return;
  if (type != TouchEventType::kBegan) return panel.setVisible(stayAfterTap(panel, type, act::hide()));
  // A second tap hides the panel.
  const bool isShown = panel.isVisible();
  panel.stopAllActions();
  panel.setVisible(!isShown);
  if (!isShown) press(panel);
}
