#pragma once

#include "engine/nodes/Actions.h"

class RichText;
class Text;

// Ready-made motions, run like the engine's own: `panel->runAction(PopViewAction())`. Times in seconds, distances in
// points. A stopped action doesn't call back, except for `ScrollNumberAction` and `SimpleScrollNumberAction`.

// Calls back after a delay, unless the node's actions are stopped before. `delayCallByTime` doesn't depend on a node.
Ref<Action> DelayAction(Callback<void()> callback, float delay = 0);
// Waits until the player taps anywhere, but no longer than `mostSeconds`. For texts that the player may still be
// reading.
Ref<Action> WaitForTapAction(float mostSeconds);

// Changes a value over time: `update` gets it in every frame.
Ref<Action> TweenAction(float duration, float from, float to, Callback<void(Node&, float value)> update);
// Changes the node's brightness: 0 is black, 1 as it was drawn.
Ref<Action> BrightnessTo(float duration, float brightness);
// Fades the node together with all nodes inside it, whatever their own opacity. `alpha` is 0 to 1.
Ref<Action> CascadeFadeTo(float duration, float alpha);
// Shows a rich text character by character, one after each interval. No character should be visible before.
Ref<Action> TypeWriterAction(float interval, int count);

// How a popup grows from a point to its full size.
struct PopViewIn {
  float duration = 0.2f, fromScale = 0.01f, fromAlpha = 0;
};
Ref<Action> PopViewAction(const PopViewIn& animation = {}, Callback<void()> callback = {});
Ref<Action> PopViewCloseAction(float duration = 0.1f, Callback<void()> callback = {});
// Moves the node up to `y` from below, with a small overshoot. This function puts the node at its start at once.
Ref<Action> BottomMoveAction(Node* node, float y, Callback<void()> callback = {});
// Moves the node to where it stands now, from a start that lies `from` away. This function puts the node at its start
// at once. If the window takes another shape meanwhile, the node ends at its new place in the layout.
Ref<Action> SlideInAction(Node* node, float duration, Vec2 from);

// Fades the node in after a delay. This function makes the node invisible at once.
Ref<Action> FadeInAfterAction(Node* node, float delay);

// These move, scale or fade a node and then undo that. A fade ends at full opacity, and `BreatheAction` at the size
// `scale`. `act::repeatForever` makes them endless.
Ref<Action> BreatheAction(float time = 1.8f, float scale = 1);
Ref<Action> FadeAction(float time = 0.5f);
inline Ref<Action> FadeInOutAction(float time = 0.5f) { return FadeAction(time); }
inline Ref<Action> BlinkAction(float time) { return FadeAction(time); }
Ref<Action> UpDownAction(float time = 0.5f, float height = 10);
Ref<Action> UpDownActionWithNoFade(float time = 0.5f, float height = 10);
Ref<Action> LeftRightAction(float time = 0.5f, float width = 10);
Ref<Action> SuspensionAction(Node* node, float time);
Ref<Action> RockAction(float frequency = 8, float strength = 1);

// Let the node grow for a moment. A new pulse first ends the one that still runs on the node, so that the node keeps
// its size.
Ref<Action> ScaleAction(Node* node, float time = 0.6f, float growth = 0.2f);
Ref<Action> ClickAction(Node* node, Callback<void()> callback = {});
// Lets a number grow for a moment, with a flash of green.
Ref<Action> NumLabelScaleAction(Node* node, float time = 0.06f);
// Like `NumLabelScaleAction`, but without the green. The number ends at scale 1.
Ref<Action> NumberScaleAction(Callback<void()> before = {}, Callback<void()> after = {});
// Lets the node rise while it appears, then fades it out.
Ref<Action> CombatChangeAction(Callback<void()> callback = {});

// `ScrollNumberAction` and `SimpleScrollNumberAction` cover a label with copies that roll from one number to another.
// They show each number between the two, or 100 even steps if there are more. A new roll on the label ends the one
// before at once, and calls its `endFunc`. A roll goes on even if the label's actions are stopped.
struct ScrollNumberInfo {
  Text* node;
  int64_t startNum, endNum;
  // Called whenever the next number comes in.
  Callback<void(int64_t number)> refreshFunc;
  Callback<void()> endFunc;
};
// Counts upwards, one number after another. Each slides in from above.
Ref<Action> ScrollNumberAction(const ScrollNumberInfo& info);

struct SimpleScrollNumberInfo {
  Text* node;
  int64_t startNum, endNum;
  float duration = 0.2f;  // for each number
  Callback<void(Text* copy, int64_t number)> styleFunc;
  // Called at the end. It must set the label's text, since the roll doesn't.
  Callback<void(Text* node, int64_t number)> endFunc;
};
// Shows all numbers as one column that scrolls past.
Ref<Action> SimpleScrollNumberAction(const SimpleScrollNumberInfo& info);

struct NumScrollInfo {
  Text* textNode;
  int64_t startNum, endNum;
  float oldSize = 0, newSize = 0;  // font sizes; 0 keeps the label's
  float duration = 0.6f;
};
// Lets the label itself count. `endFunc` may then write the final text in another form.
Ref<Action> NumScrollAction(const NumScrollInfo& info, Callback<void()> endFunc = {});
