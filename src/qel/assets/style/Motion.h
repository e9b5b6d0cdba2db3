#pragma once

#include <optional>
#include <string_view>

#include "engine/nodes/Node.h"

class ListView;
class Text;

// The tag and the z-order of an item tip on the view over which it shows.
constexpr int ItemTipsViewTag = 10009;
constexpr int kItemTipsZOrder = 99999;

// The motion that ordinary nodes get: presses, marquees, list entrances.
namespace GameStyle {

constexpr int touchEffectZorder = 9999;

// Makes any node a button that shrinks a little under the finger. Touches also reach what lies beneath,
// so it works inside lists; a finger that moved 25 points doesn't click. `check` may refuse the click, and
// tell the player why. The scale at the first touch is the one it always returns to.
void setBtnClickEffect(Node* node, Node::TouchHandler click, Callback<bool(Node*)> check = {});
// The shrinking alone, for touch handlers that decide themselves what a click is.
void animatePress(Node* node, TouchEventType type);

// A label too long for its parent, which clips, scrolls past; a shorter one stays or is centred.
void textRunHorizontalScrollAction(Text* label, std::optional<std::string_view> text = {}, bool isCentred = false);
// The same after moving the label into a window panel, under that name.
void textHorizontalScrollAction(Node* window, Text* label, std::string_view name, bool isCentred = false);

// Rows enter one after the other; the list takes no touches until the last one stands.
void runListViewOffHeightAction(ListView* list, Callback<void()> callback = {});
void runListViewOffWidthAction(ListView* list, Callback<void()> callback = {});
void runListViewFadeInAction(ListView* list, Callback<void()> callback = {});

// "Tap to continue": the label breathes, inside the clip that takes its place.
Ref<Node> createTipsBreathingAnim(Node* label);

}  // namespace GameStyle
