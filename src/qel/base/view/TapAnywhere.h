#pragma once

#include "engine/nodes/Node.h"
#include "vosk/PopupViewMediator.h"

inline constexpr const char* kTakesTapAnywhere = "takesTapAnywhere";

// Lets a tap on the popup count like one beside it. For popups that say "Tap to go on".
inline void letTapAnywhere(const PopupViewMediator& popup) { popup.getView()->setUserValue(kTakesTapAnywhere, true); }
