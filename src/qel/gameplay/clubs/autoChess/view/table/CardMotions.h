#pragma once

#include "engine/nodes/Actions.h"

// How cards move in a fight, both in auto chess and in battle chess.
namespace CardMotions {

// The time until a charging card hits, and until its charge is over.
inline constexpr float kToHitSeconds = 0.3f, kChargeSeconds = 0.5f;

// Returns an action in which a card rushes to `target`, calls `onHit`, and comes back to `home`. It leaves the card at
// the scale 0.7, whatever it had before.
Ref<Action> charge(Vec2 home, Vec2 target, Callback<void()> onHit);
void showHit(Node* card);
void die(Node* card);

}  // namespace CardMotions
