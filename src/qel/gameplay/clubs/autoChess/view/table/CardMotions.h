#pragma once

#include "engine/nodes/Actions.h"

// How cards fight, in a run and in a match.
namespace CardMotions {

// From the first stir to the hit, and to the card's rest.
inline constexpr float kToHitSeconds = 0.3f, kChargeSeconds = 0.5f;

// It grows, rushes there, hits, and comes back to where it stands.
Ref<Action> charge(Vec2 home, Vec2 target, Callback<void()> onHit);
void showHit(Node* card);
void die(Node* card);

}  // namespace CardMotions
