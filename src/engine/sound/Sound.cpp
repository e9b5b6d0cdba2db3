#include "engine/sound/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <algorithm>
#include <atomic>
#include <cmath>
#include <mutex>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/WorkThread.h"
#include "engine/files/Files.h"
#include "engine/sound/Scores.h"
#include "engine/sound/Tones.h"
#include "engine/stage/Stage.h"
#include "foundation/Clock.h"
#include "foundation/ErrorTrap.h"
#include "foundation/Log.h"

namespace {

constexpr int kChannels = 32;
constexpr int kSilent = -1, kStreamed = -2;
// In bytes. Larger files are music: they are read while they play, and only one can play at a time.
constexpr size_t kLongestInMemory = 512 * 1024;
// Music that is stopped at a bar line or at the end of its loop stops up to a frame early, or the next beat would be
// heard.
constexpr double kSecondsBeforeBeat = 0.04;
// The search for a loudspeaker takes a moment, and would otherwise begin anew with each click.
constexpr int64_t kMsBetweenSearches = 5000;

// Returns how many seconds a sound counts as playing if its real length isn't known.
double guessSeconds(std::string_view name) {
  if (name.find("Mus_") != std::string_view::npos) return 60;
  return name.find("Voice_") != std::string_view::npos ? 2 : 0.3;
}

struct Sample : Object {
  ~Sample() override {
    if (coming.valid()) music = coming.get().music;
    if (chunk) Mix_FreeChunk(chunk);
    if (music) Mix_FreeMusic(music);
  }
  std::string name;
  Mix_Chunk* chunk = nullptr;
  Mix_Music* music = nullptr;
  std::future<Scores::Song> coming;  // valid while another thread loads a score
  std::string data;                  // the content of a file that is read while it plays
  double seconds = 0;
  double barSeconds = 0;  // 0 if the sound has no bars
  bool isRead = false;
};

struct Playing {
  Sound::Handle handle;
  Ref<Sample> sample;
  int channel;
  bool isLooping;
  float volume;
  // True if the sound was started to repeat without a gap. It then repeats until it is silenced, even if `isLooping` is
  // false by now.
  bool isEndless = false;
  bool isPaused = false;
  double elapsed = 0;
  std::vector<Callback<void()>> endCallbacks = {};
  // The sound that is to follow this one, or null. See `makeRoomFor`.
  Ref<Sample> next = nullptr;
};

struct State {
  std::unique_ptr<WorkThread> songLoader;
  std::vector<Playing> playing;
  std::unordered_map<std::string, Ref<Sample>> samples;
  Sound::Handle nextHandle = 1;
  bool isInBackground = false, isLoudspeakerTried = false, hasLoudspeaker = false, isSilenceTold = false;
  int64_t lastSearchMs = -kMsBetweenSearches;
};

State gSound;

// The mixer opens a decoder with the first file that needs it, and two threads mustn't do so at once.
std::mutex gDecoders;

// The bytes that the loudspeaker has taken since the last frame. Music is timed by them, since the game's clock slowly
// drifts away from what is heard.
std::atomic<int> gHeardBytes;
// True if the sound server has ended, a headset was pulled out, or there has been no loudspeaker yet. SDL goes on
// playing into nothing.
std::atomic<bool> gIsLoudspeakerLost;

int watchLoudspeaker(void*, SDL_Event* event) {
  const bool isOpen = event->adevice.which != 0;
  if (event->type == SDL_AUDIODEVICEREMOVED && isOpen && !event->adevice.iscapture) gIsLoudspeakerLost = true;
  return 0;
}

double countSeconds(size_t bytes) {
  int rate = 0, channels = 0;
  uint16_t format = 0;
  Mix_QuerySpec(&rate, &format, &channels);
  return static_cast<double>(bytes) / (rate * channels * (SDL_AUDIO_BITSIZE(format) / 8));
}

// Returns true if there is a window and a loudspeaker. The first call with a window opens the loudspeaker.
bool canBeHeard() {
  if (!Stage::hasWindow()) return false;
  if (std::exchange(gSound.isLoudspeakerTried, true)) return gSound.hasLoudspeaker;
  gIsLoudspeakerLost = false;
  const bool hasDriver = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
  gSound.hasLoudspeaker = hasDriver && Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) == 0;
  if (gSound.hasLoudspeaker) {
    gSound.isSilenceTold = false;
    gSound.songLoader = std::make_unique<WorkThread>();
    SDL_AddEventWatch(watchLoudspeaker, nullptr);
    Mix_AllocateChannels(kChannels);
    Mix_SetPostMix([](void*, uint8_t*, int bytes) { gHeardBytes += bytes; }, nullptr);
  } else {
    gIsLoudspeakerLost = true;
    if (!std::exchange(gSound.isSilenceTold, true)) logWarning("no sound: {}", SDL_GetError());
    // The next search may need another driver.
    if (hasDriver) SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  return gSound.hasLoudspeaker;
}

std::string findFile(std::string_view name) {
  for (const char* extension : {"", ".ogg", ".mp3", ".wav"})
    if (std::string place = Files::find(std::string(name) + extension); !place.empty()) return place;
  return {};
}

Ref<Sample> load(std::string_view name) {
  Ref<Sample> sample = make<Sample>();
  sample->name = name;
  sample->seconds = guessSeconds(name);
  if (!canBeHeard()) return sample;
  sample->isRead = true;
  std::string place = findFile(name);
  if (std::string score = place.empty() ? Scores::find(name) : ""; !score.empty()) {
    const Scores::Length length = Scores::measure(Files::readText(score).value_or(""));
    sample->seconds = length.seconds;
    sample->barSeconds = length.barSeconds;
    if (Scores::haveInstruments())
      sample->coming = gSound.songLoader->run([score] {
        std::lock_guard lock(gDecoders);
        return Scores::load(score);
      });
    return sample;
  }
  sample->data = place.empty() ? Tones::find(name) : Files::readText(place).value_or("");
  if (sample->data.empty()) return sample;
  std::unique_lock lock(gDecoders, std::defer_lock);
  if (!place.empty()) lock.lock();  // tones need no decoder
  SDL_RWops* reader = SDL_RWFromConstMem(sample->data.data(), static_cast<int>(sample->data.size()));
  if (sample->data.size() > kLongestInMemory) {
    sample->music = Mix_LoadMUS_RW(reader, 1);
    if (sample->music) sample->seconds = Mix_MusicDuration(sample->music);
  } else {
    sample->chunk = Mix_LoadWAV_RW(reader, 1);
    sample->data.clear();
    if (sample->chunk) sample->seconds = countSeconds(sample->chunk->alen);
  }
  if (!sample->chunk && !sample->music) logError("{}: {}. It stays silent", place, Mix_GetError());
  return sample;
}

Ref<Sample> find(std::string_view name) {
  Ref<Sample>& sample = gSound.samples[std::string(name)];
  if (!sample || (!sample->isRead && canBeHeard())) sample = load(name);
  return sample;
}

Playing* find(Sound::Handle handle) {
  auto found = std::find_if(gSound.playing.begin(), gSound.playing.end(),
                            [handle](const Playing& p) { return p.handle == handle; });
  return found == gSound.playing.end() ? nullptr : &*found;
}

void applyVolume(const Playing& sound) {
  int volume = static_cast<int>(std::clamp(sound.volume, 0.f, 1.f) * MIX_MAX_VOLUME);
  if (sound.channel >= 0) Mix_Volume(sound.channel, volume);
  if (sound.channel == kStreamed) Mix_VolumeMusic(volume);
}

void start(Playing& sound) {
  sound.channel = kSilent;
  sound.isEndless = sound.isLooping;
  int times = sound.isEndless ? -1 : 0;
  if (sound.sample->chunk) sound.channel = Mix_PlayChannel(-1, sound.sample->chunk, times);
  if (sound.sample->music && Mix_PlayMusic(sound.sample->music, sound.isEndless ? -1 : 1) == 0) {
    sound.channel = kStreamed;
    sound.elapsed = -countSeconds(gHeardBytes);
  }
  applyVolume(sound);
}

void hold(const Playing& sound, bool held) {
  if (sound.channel >= 0) held ? Mix_Pause(sound.channel) : Mix_Resume(sound.channel);
  if (sound.channel == kStreamed) held ? Mix_PauseMusic() : Mix_ResumeMusic();
}

bool isComing(Sample& sample) {
  if (!sample.coming.valid()) return false;
  if (sample.coming.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return true;
  const Scores::Song song = sample.coming.get();
  sample.music = song.music;
  if (!song.music) logError("{}. It stays silent", song.problem);
  return false;
}

// True if the sound can end now so that the next one follows.
bool hasRoomForNext(const Playing& sound, double elapsedBefore) {
  if (!sound.next || sound.isPaused || isComing(*sound.next)) return false;
  const double bar = sound.sample->barSeconds;
  auto countBars = [bar](double elapsed) { return std::floor((elapsed + kSecondsBeforeBeat) / bar); };
  return bar == 0 || countBars(sound.elapsed) > countBars(elapsedBefore);
}

// Frees music that isn't playing: it takes megabytes, and only one piece plays at a time.
void forgetSilentMusic() {
  std::erase_if(gSound.samples, [](const auto& entry) {
    Sample& sample = *entry.second;
    return sample.getRefCount() == 1 && !isComing(sample) && sample.music;
  });
}

void silence(const Playing& sound) {
  if (sound.channel >= 0) Mix_HaltChannel(sound.channel);
  if (sound.channel == kStreamed) Mix_HaltMusic();
}

void closeLoudspeaker() {
  if (!std::exchange(gSound.hasLoudspeaker, false)) return;
  SDL_DelEventWatch(watchLoudspeaker, nullptr);
  Mix_CloseAudio();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

// Searches for a loudspeaker if the last one is lost. Repeating sounds begin anew on the new one; the rest of a short
// sound isn't heard.
void findLostLoudspeaker() {
  if (!gIsLoudspeakerLost || Clock::nowMs() - gSound.lastSearchMs < kMsBetweenSearches) return;
  gSound.lastSearchMs = Clock::nowMs();
  struct Names {
    std::string sample, next;
  };
  std::vector<Names> names;
  for (Playing& sound : gSound.playing) {
    silence(sound);
    sound.channel = kSilent;
    names.push_back({sound.sample->name, sound.next ? sound.next->name : ""});
    sound.sample = sound.next = nullptr;
  }
  gSound.samples.clear();
  closeLoudspeaker();
  gSound.isLoudspeakerTried = false;
  canBeHeard();
  for (size_t i = 0; i < names.size(); ++i) {
    Playing& sound = gSound.playing[i];
    sound.sample = find(names[i].sample);
    if (!names[i].next.empty()) sound.next = find(names[i].next);
    if (!sound.isLooping) continue;
    sound.elapsed = 0;
    start(sound);
    hold(sound, sound.isPaused || gSound.isInBackground);
  }
}

}  // namespace

namespace Sound {

Handle play(std::string_view file, bool loop, float volume) {
  findLostLoudspeaker();
  forgetSilentMusic();
  gSound.playing.push_back({gSound.nextHandle++, find(file), kSilent, loop, volume});
  isComing(*gSound.playing.back().sample);  // takes over music that another thread has loaded by now
  start(gSound.playing.back());
  if (gSound.isInBackground) hold(gSound.playing.back(), true);
  return gSound.playing.back().handle;
}

void setLoop(Handle handle, bool loop) {
  if (Playing* sound = find(handle)) sound->isLooping = loop;
}

void pause(Handle handle) {
  Playing* sound = find(handle);
  if (!sound) return;
  sound->isPaused = true;
  hold(*sound, true);
}

void resume(Handle handle) {
  Playing* sound = find(handle);
  if (!sound) return;
  sound->isPaused = false;
  hold(*sound, gSound.isInBackground);
}

void stop(Handle handle) {
  Playing* sound = find(handle);
  if (!sound) return;
  silence(*sound);
  gSound.playing.erase(gSound.playing.begin() + (sound - gSound.playing.data()));
}

void stopAll() {
  for (const Playing& sound : gSound.playing) silence(sound);
  gSound.playing.clear();
}

bool isPlaying(Handle handle) { return find(handle) != nullptr; }

void onEnd(Handle handle, Callback<void()> callback) {
  if (Playing* sound = find(handle)) sound->endCallbacks.push_back(std::move(callback));
}

void makeRoomFor(Handle handle, std::string_view file) {
  if (Playing* sound = find(handle)) sound->next = file.empty() ? nullptr : find(file);
}

void setInBackground(bool inBackground) {
  gSound.isInBackground = inBackground;
  for (const Playing& sound : gSound.playing) hold(sound, inBackground || sound.isPaused);
}

void forgetAll() {
  gSound.samples.clear();
  Tones::forgetAll();
}

void close() {
  stopAll();
  forgetAll();
  closeLoudspeaker();
  gIsLoudspeakerLost = false;
  gSound = State();
}

// Sounds end when their time is over, whether they are heard or not, so the game goes on without a loudspeaker, too.
void update(double seconds) {
  const int heardBytes = gHeardBytes.exchange(0);
  if (gSound.isInBackground || gSound.playing.empty()) return;
  std::vector<Callback<void()>> ended;
  std::vector<Ref<Sample>> following;  // keeps the next sounds loaded until the callbacks have played them
  for (Playing& sound : gSound.playing) {
    const double elapsedBefore = sound.elapsed;
    if (sound.sample->coming.valid()) {
      if (isComing(*sound.sample)) continue;
      start(sound);
      hold(sound, sound.isPaused);
    } else if (!sound.isPaused) {
      sound.elapsed += sound.channel == kStreamed ? countSeconds(heardBytes) : seconds;
    }
    const bool isFollowed = hasRoomForNext(sound, elapsedBefore);
    const bool isToBeStopped = sound.isEndless && !sound.isLooping;
    if (!isFollowed && sound.elapsed < sound.sample->seconds - (isToBeStopped ? kSecondsBeforeBeat : 0)) continue;
    if (sound.isLooping && !isFollowed) {
      // The time beyond the end belongs to the next round, or the clock would lag behind what is heard.
      sound.elapsed -= sound.sample->seconds;
      if (!sound.isEndless) start(sound);
    } else {
      if (sound.isEndless || isFollowed) silence(sound);
      ended.insert(ended.end(), sound.endCallbacks.begin(), sound.endCallbacks.end());
      following.push_back(std::move(sound.next));
      sound.handle = 0;
    }
  }
  std::erase_if(gSound.playing, [](const Playing& sound) { return sound.handle == 0; });
  for (const Callback<void()>& callback : ended) trycall(callback);
}

}  // namespace Sound
