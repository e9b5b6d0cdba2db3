#pragma once

#include "engine/nodes/Actions.h"

class RichText;
class Text;

// Ready-made motions, run like the engine's own: `panel->runAction(PopViewAction())`. Times in seconds,
// distances in points. A stopped action never calls back.

// A call after a wait that ends with the node's actions. `delayCallByTime` outlives them.
Ref<Action> DelayAction(Callback<void()> callback, float delay = 0);
// For who is still reading: until he taps anywhere.
Ref<Action> WaitForTapAction(float mostSeconds);

// Values of a node over time.
Ref<Action> TweenAction(float duration, float from, float to, Callback<void(Node&, float value)> update);
Ref<Action> BrightnessTo(float duration, float brightness);
// The node and all below it, from 0 to 1, whatever their own opacity.
Ref<Action> CascadeFadeTo(float duration, float alpha);
// For a rich text that shows no characters yet: one more after each interval.
Ref<Action> TypeWriterAction(float interval, int count);

// Popups: from a point to full size, and away.
struct PopViewIn {
  float duration = 0.2f, fromScale = 0.01f, fromAlpha = 0;
};
Ref<Action> PopViewAction(const PopViewIn& animation = {}, Callback<void()> callback = {});
Ref<Action> PopViewCloseAction(float duration = 0.1f, Callback<void()> callback = {});
// Up to `y` from below, with a small overshoot; the node is put at its start at once.
Ref<Action> BottomMoveAction(Node* node, float y, Callback<void()> callback = {});

// Out of nothing, after a wait; the node is made invisible at once.
Ref<Action> FadeInAfterAction(Node* node, float delay);

// Once there and back; for endless ones put them into `act::repeatForever`.
Ref<Action> BreatheAction(float time = 1.8f, float scale = 1);
Ref<Action> FadeAction(float time = 0.5f);
inline Ref<Action> FadeInOutAction(float time = 0.5f) { return FadeAction(time); }
inline Ref<Action> BlinkAction(float time) { return FadeAction(time); }
Ref<Action> UpDownAction(float time = 0.5f, float height = 10);
Ref<Action> UpDownActionWithNoFade(float time = 0.5f, float height = 10);
Ref<Action> LeftRightAction(float time = 0.5f, float width = 10);
Ref<Action> SuspensionAction(Node* node, float time);
Ref<Action> RockAction(float frequency = 8, float strength = 1);

// Pulses. A new one ends the one that still runs on the node, so the node keeps its size.
Ref<Action> ScaleAction(Node* node, float time = 0.6f, float growth = 0.2f);
Ref<Action> ClickAction(Node* node, Callback<void()> callback = {});
// With a flash of green.
Ref<Action> NumLabelScaleAction(Node* node, float time = 0.06f);
Ref<Action> NumberScaleAction(Callback<void()> before = {}, Callback<void()> after = {});
// Up while it appears, then away.
Ref<Action> CombatChangeAction(Callback<void()> callback = {});

// Number rolls of a label. Up to 100 numbers each is shown; a longer way takes 100 even steps. A new roll
// on the label ends the one before at once, its end function included.
struct ScrollNumberInfo {
  Text* node;
  int64_t startNum, endNum;
  // Whenever the next number comes in.
  Callback<void(int64_t number)> refreshFunc;
  Callback<void()> endFunc;
};
// One by one upwards, each sliding in from above.
Ref<Action> ScrollNumberAction(const ScrollNumberInfo& info);

struct SimpleScrollNumberInfo {
  Text* node;
  int64_t startNum, endNum;
  float duration = 0.2f;  // for each number
  Callback<void(Text* copy, int64_t number)> styleFunc;
  // Sets the label's text; the roll leaves it alone.
  Callback<void(Text* node, int64_t number)> endFunc;
};
// All numbers as one column that scrolls past.
Ref<Action> SimpleScrollNumberAction(const SimpleScrollNumberInfo& info);

struct NumScrollInfo {
  Text* textNode;
  int64_t startNum, endNum;
  float oldSize = 0, newSize = 0;  // font sizes; 0 keeps the label's
  float duration = 0.6f;
};
// The label counts in place. The caller writes the final text in the end function.
Ref<Action> NumScrollAction(const NumScrollInfo& info, Callback<void()> endFunc = {});
