#pragma once

#include <string_view>

enum class AudioType { kMusic, kEffect };

// Plays the game's sounds by id ("Se_Click_Open_1", "Mus_Club"). The table "Sound" says what each one is. An unknown id
// is logged and plays nothing; its handle can be used like any other.
namespace qelAudio {

using Handle = int;

// Plays a sound. Music replaces the music that plays, unless that has the same file: then it goes on, and its handle is
// returned.
Handle play(std::string_view id);
void stop(Handle handle);
void pause(Handle handle);
void resume(Handle handle);
void setLoop(Handle handle, bool loop);
bool isPlaying(Handle handle);
// Goes on to another part of music that has several, such as "lobby" and "game"; parts count from 0. Music that is
// played from a score, since it has no recording, changes at the next bar.
void setBlockIndex(Handle handle, int index);

void stopAll();
void stopAll(AudioType type);
void pauseAll(AudioType type);
void resumeAll(AudioType type);

// The player's settings. Music that is asked for while music is off begins once it is switched on.
void setMusicOff(bool isOff);
void setEffectOff(bool isOff);
bool isMusicOff();
bool isEffectOff();

}  // namespace qelAudio
