#pragma once

#include "qel/base/view/EntryFunction.h"
#include "vosk/Injectable.h"

// Asks the story engine to play a story over the screen and to call `done` afterwards: {`name`, `done`}.
DEFINE_EVENT(EVT_PLAY_STORY);

// Plays the story, then calls `done`. Without a story engine, `done` is called at once.
inline void playStory(const Injectable& screen, std::string_view name, Callback<void()> done) {
  if (!screen.dispatch(Event(EVT_PLAY_STORY, Value::map({{"name", name}, {"done", toFunction(done)}})))) done();
}
