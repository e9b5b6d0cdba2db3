#pragma once

#include "foundation/Value.h"

class Actor;
class QelAreaViewMediator;

// What the modes of the challenge hub share: how their screens are opened and left.
namespace ChallengeHub {

// Makes links to the screen `viewName` call the mode's `tryEnter`.
void link(Actor& mode, const char* viewName);
// Returns true if the feature is unlocked. Otherwise tells the player why not.
bool checkUnlocked(const Actor& mode, const char* unlockId);
// Opens the mode's screen, at the end of `tryEnter`. If a link led there, `gotoView` opens it.
void open(const Actor& mode, const char* viewName, const Value& data, const Callback<void(Value)>& gotoView);

// Returns the data with which the main scene leads to the screen after a battle. The screen gets `data`, too.
Value getWayBack(const char* viewName, Value data = {});
// Closes the mode's screen. If it was opened after a battle, there is no hub beneath it, and the hub is opened.
void leave(QelAreaViewMediator& screen, const Value& entryData);

}  // namespace ChallengeHub
