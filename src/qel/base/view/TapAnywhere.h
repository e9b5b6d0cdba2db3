#pragma once

#include "engine/nodes/Node.h"
#include "vosk/PopupViewMediator.h"

inline constexpr const char* kTakesTapAnywhere = "takesTapAnywhere";

// For a popup that says "Tap to go on": a tap on what it shows counts like one beside it.
inline void letTapAnywhere(const PopupViewMediator& popup) { popup.getView()->setUserValue(kTakesTapAnywhere, true); }
