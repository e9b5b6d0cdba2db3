#pragma once

#include <string_view>

#include "foundation/Callback.h"

// Sounds by file. Which sound belongs to which event of the game is the game's business. A missing
// file plays a short tone or silence with a length, so that whoever waits for its end goes on.
namespace Sound {

using Handle = int;  // 0: nothing

Handle play(std::string_view file, bool loop = false, float volume = 1);
void setLoop(Handle handle, bool loop);
void pause(Handle handle);
void resume(Handle handle);
void stop(Handle handle);
void stopAll();
bool isPlaying(Handle handle);
// Once, when the sound ended by itself.
void onEnd(Handle handle, Callback<void()> callback);
// All sound stops in the background and goes on after it.
void setInBackground(bool inBackground);

}  // namespace Sound
