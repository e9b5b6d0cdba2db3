#pragma once

#include "engine/nodes/Node.h"

// The tapping hand that shows a newcomer where to go on.
namespace GuideHand {

inline constexpr const char* kClip = "shoudianji_xinshouyindao";
// From the hand's middle to the tip of its finger.
inline constexpr Vec2 kFingertip{-14, 42};

// Lets the hand point at a place of a layer as large as the window. Near the lower edge the hand comes from the side,
// so that it stays in sight.
void pointAt(Node& hand, Vec2 point);

}  // namespace GuideHand
