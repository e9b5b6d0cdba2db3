#pragma once

#include "foundation/Event.h"
#include "vosk/Injectable.h"

// Asks whether a guide is leading the player. If so, whoever runs the guides calls the function {`yes`}.
DEFINE_EVENT(EVT_ASK_GUIDING);
// A guide waits for a control that isn't there yet, or for something to happen: {`id`}, the name of either. A screen
// may help, as the stage map does by turning to the page with the control.
DEFINE_EVENT(EVT_GUIDE_SEEKS);

inline bool isGuiding(const Injectable& asker) {
  bool isRunning = false;
  const Value::Function yes = [&isRunning](const Value&) { return Value(isRunning = true); };
  asker.dispatch(Event(EVT_ASK_GUIDING, Value::map({{"yes", yes}})));
  return isRunning;
}
