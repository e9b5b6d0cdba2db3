#pragma once

#include "foundation/Event.h"
#include "vosk/Injectable.h"

// A question that whoever runs the guides listens to: it calls the function `yes` while one is leading the player.
DEFINE_EVENT(EVT_ASK_GUIDING);
// {`id`}: a guide is about to light a control that isn't there, or waits for that name. A screen that can bring it
// about does so.
DEFINE_EVENT(EVT_GUIDE_SEEKS);

inline bool isGuiding(const Injectable& asker) {
  bool isRunning = false;
  const Value::Function yes = [&isRunning](const Value&) { return Value(isRunning = true); };
  asker.dispatch(Event(EVT_ASK_GUIDING, Value::map({{"yes", yes}})));
  return isRunning;
}
