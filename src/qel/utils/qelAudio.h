#pragma once

#include <string_view>

enum class AudioType { kMusic, kEffect };

// The game's sounds by id ("Se_Click_Open_1", "Mus_Club"); the table "Sound" says what each one is. An
// unknown id is silence with one line in the log, and its handle answers like any other.
namespace qelAudio {

using Handle = int;

// One music at a time; the one that already plays goes on.
Handle play(std::string_view id);
void stop(Handle handle);
void pause(Handle handle);
void resume(Handle handle);
void setLoop(Handle handle, bool loop);
bool isPlaying(Handle handle);
// Music in parts, such as lobby and game: the part begins at the next bar.
void setBlockIndex(Handle handle, int index);

void stopAll();
void stopAll(AudioType type);
void pauseAll(AudioType type);
void resumeAll(AudioType type);

// The player's settings. Music that is asked for while it is off begins when it is switched on.
void setMusicOff(bool isOff);
void setEffectOff(bool isOff);
bool isMusicOff();
bool isEffectOff();

}  // namespace qelAudio
