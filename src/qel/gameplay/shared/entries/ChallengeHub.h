#pragma once

#include "foundation/Value.h"

class Actor;
class QelAreaViewMediator;

// How the modes of the challenge hub are entered and left.
namespace ChallengeHub {

// Links to that view go through the mode's `tryEnter`.
void link(Actor& mode, const char* viewName);
// False, after a toast, while the feature is locked.
bool checkUnlocked(const Actor& mode, const char* unlockId);
// As `tryEnter` ends: by the link that led here, or pushed.
void open(const Actor& mode, const char* viewName, const Value& data, const Callback<void(Value)>& gotoView);

// What the main scene opens with after a battle; the screen gets `data` too.
Value getWayBack(const char* viewName, Value data = {});
// A screen that was opened so has no hub beneath it.
void leave(QelAreaViewMediator& screen, const Value& entryData);

}  // namespace ChallengeHub
