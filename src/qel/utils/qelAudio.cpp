/*
 * Keeps a list of the sounds that were asked for and maps the callers' handles to those of the
 * engine's `Sound`. `play` adds an entry and `begin` starts it; when a part ends, `onEnd` either
 * moves on to the next part or drops the entry. Music stays in the list while music is switched
 * off, so that it can begin later, whereas effects are forgotten. Callers' handles count up from
 * 1, and a handle whose entry is gone is simply ignored.
 */
#include "qel/utils/qelAudio.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/sound/Sound.h"
#include "foundation/Log.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/utils/ClickSound.h"
#include "qel/utils/PlayingMusic.h"

namespace qelAudio {
namespace {

struct Playing {
  Handle handle;
  AudioType type;
  std::string file;
  bool isLooping;
  float volume;
  Sound::Handle sound = 0;  // 0 while this kind of sound is switched off
  // The part that plays and the one that follows it. As long as they are equal, the entry ends
  // with its part.
  int block = 0, nextBlock = 0;
  std::string id;
};

std::vector<Playing> playing;
Handle lastHandle = 0;
bool isOff[2] = {false, false};
std::string lastEffect, clickSound;

bool& offFlag(AudioType type) { return isOff[static_cast<int>(type)]; }

// The pointer holds only until `playing` changes, since adding or erasing moves the entries.
Playing* find(Handle handle) {
  auto found = std::find_if(playing.begin(), playing.end(), [=](const Playing& p) { return p.handle == handle; });
  return found == playing.end() ? nullptr : &*found;
}

// Returns the file of a part of the music: "Mus_Dafeiji.ogg" for part 0, "Mus_Dafeiji_1.ogg" for part 1.
std::string fileOfBlock(const Playing& sound, int block) {
  if (block == 0) return sound.file;
  size_t dot = sound.file.rfind('.');
  return sound.file.substr(0, dot) + "_" + std::to_string(block) + sound.file.substr(dot);
}

void begin(Playing& sound);

void onEnd(Handle handle) {
  Playing* sound = find(handle);
  if (!sound) return;
  // If `setBlockIndex` asked for part 1 during part 0, the two differ here and part 1 begins under
  // the same handle.
  if (sound->block == sound->nextBlock) {
    playing.erase(playing.begin() + (sound - playing.data()));
    return;
  }
  sound->block = sound->nextBlock;
  begin(*sound);
}

void begin(Playing& sound) {
  sound.sound = Sound::play(fileOfBlock(sound, sound.block), sound.isLooping, sound.volume);
  // Captures the handle and not the entry, which may have moved or gone by the time the sound
  // ends.
  Sound::onEnd(sound.sound, [handle = sound.handle] { onEnd(handle); });
}

template <class Function>
void forEach(AudioType type, Function function) {
  for (const Playing& sound : playing)
    if (sound.type == type && sound.sound) function(sound.sound);
}

// Does nothing if the setting stays the same; otherwise music that already plays would be started
// a second time.
void switchKind(AudioType type, bool off) {
  if (std::exchange(offFlag(type), off) == off) return;
  if (type == AudioType::kEffect) {
    if (off) stopAll(type);
    return;
  }
  for (Playing& sound : playing) {
    if (sound.type != type) continue;
    if (off) {
      Sound::stop(std::exchange(sound.sound, 0));
    } else {
      // Music that wasn't heard begins with the part that was asked for last, without waiting for a bar.
      sound.block = sound.nextBlock;
      begin(sound);
    }
  }
}

}  // namespace

Handle play(std::string_view id) {
  const Value& record = ConfigReader::getRecordById("Sound", id);
  Handle handle = ++lastHandle;
  if (!record) {
    logWarning("no sound \"{}\" in data/tables/Sound.csv", id);
    return handle;
  }
  Playing sound{handle, record["Kind"].text() == "music" ? AudioType::kMusic : AudioType::kEffect,
                record["File"].asText(), record["Loop"].asFlag(), static_cast<float>(record["Volume"].asNumber(1))};
  sound.id = id;
  if (sound.type == AudioType::kMusic) {
    // This check must come before `stopAll`, which would end the very music that is to go on. The
    // new handle is then left unused.
    for (const Playing& music : playing)
      if (music.type == AudioType::kMusic && music.file == sound.file) return music.handle;
    stopAll(AudioType::kMusic);
  } else {
    // Noted even while effects are off, so that `playClick` still sees that the action chose a
    // sound of its own.
    lastEffect = id;
    if (isEffectOff()) return handle;
  }
  // The entry must be in the list before it begins, because `onEnd` looks it up there. Music that
  // is switched off is listed but not begun.
  playing.push_back(std::move(sound));
  if (!offFlag(playing.back().type)) begin(playing.back());
  return handle;
}

std::string getMusicId() {
  // Finds music that is switched off as well. There is at most one entry, since `play` stops the
  // old music first.
  for (const Playing& sound : playing)
    if (sound.type == AudioType::kMusic) return sound.id;
  return {};
}

void stop(Handle handle) {
  Playing* sound = find(handle);
  if (!sound) return;
  Sound::Handle stopped = sound->sound;
  // The entry goes before the sound stops. Should the stop report an end, `onEnd` finds nothing
  // and can't begin another part.
  playing.erase(playing.begin() + (sound - playing.data()));
  Sound::stop(stopped);
}

void pause(Handle handle) {
  if (const Playing* sound = find(handle)) Sound::pause(sound->sound);
}

void resume(Handle handle) {
  if (const Playing* sound = find(handle)) Sound::resume(sound->sound);
}

void setLoop(Handle handle, bool loop) {
  Playing* sound = find(handle);
  if (!sound) return;
  // Stored as well, because `begin` reads it again for the next part or when music is switched
  // back on.
  sound->isLooping = loop;
  Sound::setLoop(sound->sound, loop);
}

bool isPlaying(Handle handle) {
  const Playing* sound = find(handle);
  return sound && Sound::isPlaying(sound->sound);
}

void setBlockIndex(Handle handle, int index) {
  Playing* sound = find(handle);
  if (!sound) return;
  // Asking for the part that is playing takes back an earlier request, as both numbers are equal
  // again.
  sound->nextBlock = index;
  Sound::makeRoomFor(sound->sound, index == sound->block ? "" : fileOfBlock(*sound, index));
}

// Plays a click only if the action itself asked for no effect. While it runs, the action can
// change the click through `nameClick`, or silence it with an empty id.
void playClick(std::string_view usual, const Callback<void()>& action) {
  lastEffect.clear();
  clickSound = usual;
  action();
  if (lastEffect.empty() && !clickSound.empty()) play(clickSound);
}

void nameClick(std::string_view id) { clickSound = id; }
const std::string& getLastEffect() { return lastEffect; }

void stopAll() {
  stopAll(AudioType::kMusic);
  stopAll(AudioType::kEffect);
}

void stopAll(AudioType type) {
  // `stop` erases from `playing`, so the handles are collected first and the loop doesn't run over
  // a changing list.
  std::vector<Handle> handles;
  for (const Playing& sound : playing)
    if (sound.type == type) handles.push_back(sound.handle);
  for (Handle handle : handles) stop(handle);
}

void pauseAll(AudioType type) { forEach(type, Sound::pause); }
void resumeAll(AudioType type) { forEach(type, Sound::resume); }

void setMusicOff(bool off) { switchKind(AudioType::kMusic, off); }
void setEffectOff(bool off) { switchKind(AudioType::kEffect, off); }
bool isMusicOff() { return offFlag(AudioType::kMusic); }
bool isEffectOff() { return offFlag(AudioType::kEffect); }

}  // namespace qelAudio
