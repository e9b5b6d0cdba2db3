#pragma once

#include "foundation/Event.h"
#include "vosk/Injectable.h"

// Asks whether a guide is leading the player. If so, whoever runs the guides calls the function {`yes`}.
DEFINE_EVENT(EVT_ASK_GUIDING);
// A guide needs a control that isn't there yet, or waits for something with this name: {`id`}. A screen that can bring
// it about does so.
DEFINE_EVENT(EVT_GUIDE_SEEKS);

inline bool isGuiding(const Injectable& asker) {
  bool isRunning = false;
  const Value::Function yes = [&isRunning](const Value&) { return Value(isRunning = true); };
  asker.dispatch(Event(EVT_ASK_GUIDING, Value::map({{"yes", yes}})));
  return isRunning;
}
