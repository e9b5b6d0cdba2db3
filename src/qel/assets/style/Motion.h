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

// Makes any node a button that shrinks a little under the finger, and returns to the scale that it had at its first
// touch. Touches also reach what lies beneath, so it works inside lists; a finger that has moved 25 points doesn't
// click. `check` may refuse the click, and tell the player why.
void setBtnClickEffect(Node* node, Node::TouchHandler click, Callback<bool(Node*)> check = {});
// Only shrinks the node, for touch handlers that decide themselves what a click is.
void animatePress(Node* node, TouchEventType type);

// Lets a label scroll past if it is too long for its parent, which must clip. A shorter one stays, or is centred.
void textRunHorizontalScrollAction(Text* label, std::optional<std::string_view> text = {}, bool isCentred = false);
// Moves the label into the panel `window` and gives it the name. There it scrolls past if it is too long.
void textHorizontalScrollAction(Node* window, Text* label, std::string_view name, bool isCentred = false);

// Let the rows of a list enter. The list takes no touches until all rows stand.
void runListViewOffHeightAction(ListView* list, Callback<void()> callback = {});
void runListViewOffWidthAction(ListView* list, Callback<void()> callback = {});
void runListViewFadeInAction(ListView* list, Callback<void()> callback = {});

// Lets a label such as "Tap to continue" breathe. Returns the clip that takes its place and holds it.
Ref<Node> createTipsBreathingAnim(Node* label);

}  // namespace GameStyle
