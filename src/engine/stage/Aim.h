#pragma once

#include "engine/Geometry.h"

// Whether a press was meant for what lies under it. People double-click, click again when nothing happens at once,
// and go on pressing when a game has just ended: such a press belongs to what they saw there before.
//
// Clicks that follow each other closely at one place are a row. What still stands there takes them all; what has come
// under the pointer meanwhile, or says something else now, takes none. And nothing takes a press before it could be
// seen; what came by itself, before it could be read.
namespace Aim {

enum class News { kScreen, kPopup, kUncovered };
// With the next picture the player sees another view, or one that lay under a popup.
void changeView(News news);
void onDrawn();
// The next click of this row would do harm, though all still stands where it was.
void endRow();

// A finger comes down. False when its touch is to go nowhere.
bool isTrue(Vec2 point);
void onLifted();
// What a key calls is waited for, too.
void onKey();
void forget();

}  // namespace Aim
