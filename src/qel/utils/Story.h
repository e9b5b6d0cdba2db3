#pragma once

#include "qel/base/view/EntryFunction.h"
#include "vosk/Injectable.h"

// {`name`, `done`}: the story engine plays the story over the screen and then calls `done`.
DEFINE_EVENT(EVT_PLAY_STORY);

// Where no story can be played it is over at once.
inline void playStory(const Injectable& screen, std::string_view name, Callback<void()> done) {
  if (!screen.dispatch(Event(EVT_PLAY_STORY, Value::map({{"name", name}, {"done", toFunction(done)}})))) done();
}
