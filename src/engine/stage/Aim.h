#pragma once

#include "engine/Geometry.h"

class Node;

// Decides whether a click or a tap was meant for what lies under it. People double-click, click again when nothing
// happens at once, and go on clicking when a game has just ended.
//
// A press counts only if the player can have seen what it hits. A new view takes no press for a moment. Neither does
// the place of the last press after a button has appeared there, gone, or changed its words. Everything else, such as
// cards or a story's lines, takes every press.
namespace Aim {

// Call it when the next frame will show another view.
void changeView();
// Call it when something new lies at the place of the last press though no button has appeared or gone there: a button
// was covered, for example, or a list has grown. To clicks that go on, what must be meant is then new everywhere.
void changePlace();
// Call it when players themselves move what lies at the place of the last press, as with the mouse wheel: they see it
// come.
void forgetPlace();
// Call it after each frame, with the seconds since the last one, but without a time in which the game hung.
void onDrawn(double seconds);
// Call it when a click has had an effect that clicking on mustn't repeat, such as a purchase. The clicked button then
// takes no press until the player has paused or has clicked elsewhere.
void endRow();
// Call it when a button appears unasked and would do harm, such as one that draws again for diamonds. The button takes
// no press until the player has paused or has clicked elsewhere, unless it was already clicked in the same row of
// clicks.
void endRow(const Node& button);
// Call it when a click closes a view over buttons that would do harm, such as those that draw for diamonds. Until the
// player has paused or has clicked elsewhere, only what was already clicked in the same row of clicks takes a press.
void closeRow();

// Marks a node that does harm if it is pressed unasked, such as one that pays: `setUserValue(Aim::kMustBeMeant, true)`.
// It takes no press from a row of clicks that began before its view came, or that began at something else and saw a
// change since, such as a popup that lay over it and has gone.
inline constexpr const char* kMustBeMeant = "mustBeMeant";

// Returns true if a press at that point counts. Call it once for each press, when the finger comes down.
bool isTrue(Vec2 point);
void forget();

}  // namespace Aim
