#pragma once

#include <string_view>

#include "foundation/Callback.h"

// Sounds by file. Which sound belongs to which event of the game is the game's business. A missing
// file is silence with a length, so that whoever waits for its end goes on; so is every sound where
// nobody listens: without a window or without a loudspeaker.
namespace Sound {

using Handle = int;  // 0: nothing

// Plays once or for ever, at a volume from 0 to 1. "sound/click.ogg" is assets/sound/click.ogg; without
// an extension the one that is there.
Handle play(std::string_view file, bool loop = false, float volume = 1);
void setLoop(Handle handle, bool loop);
void pause(Handle handle);
void resume(Handle handle);
void stop(Handle handle);
void stopAll();
// Paused ones play too.
bool isPlaying(Handle handle);
// Once, when the sound ended by itself.
void onEnd(Handle handle, Callback<void()> callback);
// Ends it for the sake of this file, which whoever waits for the end can then play without a gap: at the next bar of a
// score, or at once. With "" it goes on after all.
void makeRoomFor(Handle handle, std::string_view file);
// All sound stops in the background and goes on after it.
void setInBackground(bool inBackground);

// Forgets the sounds that were read (after an asset pack arrived).
void forgetAll();
// For the stage: once a frame, and when it closes.
void update(double seconds);
void close();

}  // namespace Sound
