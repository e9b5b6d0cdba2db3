#include <SDL.h>
#include <SDL_mixer.h>
#include <gtest/gtest.h>

#include <atomic>
#include <cstdio>
#include <cstdlib>

#include "database/DataReader.h"
#include "engine/files/Files.h"
#include "engine/sound/Midi.h"
#include "engine/sound/Scores.h"
#include "engine/sound/Sound.h"
#include "engine/sound/Tones.h"
#include "engine/stage/Stage.h"
#include "qel/utils/qelAudio.h"

namespace {

constexpr int kBytesPerSecond = 44100 * 4;
std::atomic<int> loudest, heardBytes;

void listen(void*, uint8_t* bytes, int size) {
  const auto* samples = reinterpret_cast<const int16_t*>(bytes);
  for (int i = 0; i < size / 2; ++i) loudest = std::max<int>(loudest, std::abs(samples[i]));
  heardBytes += size;
}

// Chooses a loudspeaker that nobody hears. It takes sound as fast as it can get it, except for a delay after each 1024
// samples.
void playIntoNothing(const char* delayMs = "0") {
  setenv("SDL_AUDIODRIVER", "disk", 1);
  // SDL accepts files and pipes here, but no devices such as /dev/null.
  static const std::string drain = "/proc/self/fd/" + std::to_string(fileno(popen("cat >/dev/null", "w")));
  setenv("SDL_DISKAUDIOFILE", drain.c_str(), 1);
  setenv("SDL_DISKAUDIODELAY", delayMs, 1);
}

struct Loudspeaker {
  Loudspeaker() {
    playIntoNothing();
    isOpen = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
    Mix_SetPostMix(listen, nullptr);
  }
  ~Loudspeaker() {
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  // Plays the first seconds of the music. Returns the height of the loudest wave, from 0 to 32767.
  int playFirst(int seconds, Mix_Music* music) {
    // While the sound is locked, nothing is heard. So these numbers begin with the music, however long it takes to
    // start.
    SDL_LockAudio();
    loudest = heardBytes = 0;
    Mix_PlayMusic(music, -1);
    SDL_UnlockAudio();
    while (heardBytes < seconds * kBytesPerSecond) SDL_Delay(1);
    Mix_HaltMusic();
    return loudest;
  }
  bool isOpen;
};

}  // namespace

TEST(Music, PlaysForEachId) {
  Loudspeaker loudspeaker;
  ASSERT_TRUE(loudspeaker.isOpen);
  ASSERT_TRUE(Scores::haveInstruments());
  const Value all = DataReader::getRecordsByConditionStr("Sound", "Kind = ?", {"music"});
  ASSERT_NE(all.size(), 0);
  for (const auto& [id, sound] : all.entries()) {
    std::string file = sound["File"].asText();
    SCOPED_TRACE(id);
    if (Files::exists(file) || !sound["Loop"].asFlag()) {
      EXPECT_TRUE(Files::exists(file) || !Tones::find(file).empty());
      continue;
    }
    std::string score = Scores::find(file);
    ASSERT_NE(score, "") << "assets/sound/music/ has no score for it";
    std::string midi = Files::readText(score).value();
    const MidiSong song = readMidi(midi);
    EXPECT_EQ(song.events.back().tick % song.ticksPerBeat, 0)
        << "the song doesn't end on a beat, so its next round begins late";
    double seconds = Scores::measure(midi).seconds;
    EXPECT_GT(seconds, 60);
    EXPECT_LT(seconds, 120);
    const auto [music, problem] = Scores::load(score);
    ASSERT_TRUE(music) << problem;
    int height = loudspeaker.playFirst(5, music);
    EXPECT_GT(height, 1000);
    EXPECT_LT(height, 32767);
    Mix_FreeMusic(music);
  }
}

TEST(Music, BeginsWithThePartThatWasAskedForWhileItWasOff) {
  qelAudio::Handle music = qelAudio::play("Mus_Dafeiji");
  qelAudio::setMusicOff(true);
  qelAudio::setBlockIndex(music, 1);
  qelAudio::setLoop(music, false);
  qelAudio::setMusicOff(false);
  ASSERT_TRUE(qelAudio::isPlaying(music));
  Sound::update(61);
  EXPECT_FALSE(qelAudio::isPlaying(music)) << "the song began with another part than it was asked for";
}

TEST(Music, ChangesItsPartSoonAndWithoutASilence) {
  playIntoNothing("2");
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  Stage::open({.back = StageBack::kWindow});
  auto runUntil = [](auto isReached) {
    for (int i = 0; i < 20000 && !isReached(); ++i) {
      Sound::update(0);
      SDL_Delay(1);
    }
    return isReached();
  };
  qelAudio::Handle music = qelAudio::play("Mus_Dafeiji");
  ASSERT_TRUE(runUntil(Mix_PlayingMusic));
  static std::atomic<bool> hasEnded = false;
  Mix_HookMusicFinished([] { hasEnded = true; });
  Mix_RegisterEffect(
      MIX_CHANNEL_POST, [](int, void*, int size, void*) { heardBytes += size; }, nullptr, nullptr);
  heardBytes = 0;
  qelAudio::setBlockIndex(music, 1);
  EXPECT_TRUE(runUntil([] { return hasEnded.load(); }));
  EXPECT_LT(heardBytes / kBytesPerSecond, 40)
      << "the new part comes so late that a game of half a minute would never have it";
  EXPECT_TRUE(Mix_PlayingMusic()) << "the music stopped, since the new part wasn't ready";
  qelAudio::stopAll();
  Stage::close();
}
