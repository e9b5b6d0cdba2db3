#pragma once

#include <string_view>

#include "foundation/Callback.h"

// Plays sounds by file name. Which sound belongs to which event of the game is decided elsewhere. A sound without a
// file is played from a score or from a few notes (Scores.h, Tones.h). A sound that can't be heard, for instance
// without a window or a loudspeaker, still counts as playing for a guessed time, so that callers who wait for its end
// go on.
namespace Sound {

using Handle = int;  // 0 stands for no sound

// Plays a sound once or again and again, at a volume from 0 to 1. "sound/click.ogg" is assets/sound/click.ogg. Without
// an extension, .ogg, .mp3 and .wav are tried.
Handle play(std::string_view file, bool loop = false, float volume = 1);
void setLoop(Handle handle, bool loop);
void pause(Handle handle);
void resume(Handle handle);
void stop(Handle handle);
void stopAll();
// True until the sound has ended or was stopped, also while it is paused.
bool isPlaying(Handle handle);
// Calls `callback` once when the sound has ended by itself or was ended by `makeRoomFor`. A sound that `stop` ends
// doesn't call it, nor does one that had already ended before.
void onEnd(Handle handle, Callback<void()> callback);
// Ends the sound early, so that the callback of `onEnd` can play `file` without a gap. This waits until `file` is
// loaded and, if the sound is a score, for its next bar. An empty `file` takes the request back.
void makeRoomFor(Handle handle, std::string_view file);
// Pauses all sounds while the game is in the background.
void setInBackground(bool inBackground);

// Forgets all loaded sounds, so that the next `play` reads the file again.
void forgetAll();
// The stage calls `update` once a frame and `close` when it closes.
void update(double seconds);
void close();

}  // namespace Sound
