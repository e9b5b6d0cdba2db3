#include <SDL.h>
#include <gmock/gmock.h>

#include <atomic>

#include "engine/WorkThread.h"
#include "engine/files/Files.h"
#include "engine/nodes/Gif.h"
#include "engine/nodes/Video.h"
#include "engine/sound/Scores.h"
#include "engine/sound/Sound.h"
#include "engine/sound/Tones.h"
#include "foundation/Log.h"
#include "tests/EveryTest.h"
#include "tests/engine/StageTest.h"
#include "tests/engine/TemporaryFolder.h"

using testing::ElementsAre;
using testing::EndsWith;

namespace {

struct MediaTest : StageTest {
  MediaTest() {
    setLogSink([this](LogLevel, std::string_view line) { log += std::string(line) + "\n"; });
  }
  ~MediaTest() override { setLogSink(nullptr); }

  TemporaryFolder folder;
  std::vector<std::string> calls;
  std::string log;
};

// A GIF of two pixels, which are red for 0.1 s and then blue for 0.2 s.
constexpr unsigned char kTwoFrames[] = {
    'G',  'I',  'F', '8', '9', 'a', 2, 0, 1,    0, 0x80, 0, 0, 255, 0, 0, 0, 0, 255,                    //
    0x21, 0xF9, 4,   0,   10,  0,   0, 0, 0x2C, 0, 0,    0, 0, 2,   0, 1, 0, 0, 2,   2, 0x04, 0x0A, 0,  //
    0x21, 0xF9, 4,   0,   20,  0,   0, 0, 0x2C, 0, 0,    0, 0, 2,   0, 1, 0, 0, 2,   2, 0x4C, 0x0A, 0, 0x3B};

}  // namespace

TEST_F(MediaTest, AGifShowsItsFramesForTheirTimes) {
  Files::write("asset/story/x.gif", {reinterpret_cast<const char*>(kTwoFrames), sizeof kTwoFrames});
  auto gif = make<Gif>("asset/story/x.gif");
  scene->addChild(gif);
  EXPECT_EQ(gif->getContentSize(), (Size{2, 1}));
  std::string shown;
  for (int i = 0; i < 7; ++i) {
    shown += gif->getPictureName().back();
    Stage::step(0.0501);
  }
  EXPECT_EQ(shown, "0011110");
}

TEST_F(MediaTest, ABrokenGifStandsStill) {
  expectError("cut.gif");
  Files::write("asset/story/cut.gif", {reinterpret_cast<const char*>(kTwoFrames), 9});
  scene->addChild(make<Gif>("asset/story/cut.gif"));
  scene->addChild(make<Gif>("asset/story/missing.gif"));
  for (int i = 0; i < 5; ++i) Stage::step(0.05);
  EXPECT_THAT(log, testing::HasSubstr("cut.gif"));
}

TEST_F(MediaTest, SoundsEndByTheClockWhereNobodyHearsThem) {
  Sound::Handle click = Sound::play("sound/Se_Click"), voice = Sound::play("sound/Voice_1"),
                song = Sound::play("sound/Mus_1", true);
  Sound::onEnd(click, [this] { calls.push_back("click"); });
  Sound::onEnd(voice, [this] { calls.push_back("voice"); });
  auto pass = [](double seconds) {
    for (int i = 0; i < 10; ++i) Stage::step(seconds / 10);
  };
  Sound::pause(voice);
  pass(3);
  EXPECT_THAT(calls, ElementsAre("click"));
  EXPECT_TRUE(Sound::isPlaying(voice));
  Sound::resume(voice);
  Sound::setInBackground(true);
  pass(3);
  Sound::setInBackground(false);
  EXPECT_TRUE(Sound::isPlaying(voice));
  pass(3);
  EXPECT_THAT(calls, ElementsAre("click", "voice"));
  pass(200);
  EXPECT_TRUE(Sound::isPlaying(song));
  Sound::stop(song);
  EXPECT_FALSE(Sound::isPlaying(song));
}

TEST_F(MediaTest, AFilmIsOverAtOnce) {
  auto video = make<Video>(Size{100, 50});
  scene->addChild(video);
  video->play("video/prologue", [this] { calls.push_back("end"); });
  EXPECT_THAT(calls, ElementsAre());
  for (int i = 0; i < 3; ++i) Stage::step(0.03);
  EXPECT_THAT(calls, ElementsAre("end"));
}

// When one screen opens right after another, its music is asked for while that of the other one is still being read.
TEST(Sound, TakesSeveralSongsAtOnce) {
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  ASSERT_NE(Scores::find("Mus_Club"), "");
  // Songs can disturb each other only right after the sound was opened, and then only now and then. So it is opened ten
  // times.
  for (int i = 0; i < 10; ++i) {
    Stage::open({.back = StageBack::kWindow});
    for (const char* song : {"Mus_Club", "Mus_Home", "Mus_Login", "Mus_Tiantai"}) Sound::play(song);
    Stage::close();
  }
}

// The loudspeaker is lost when the sound server ends or a headset is pulled out.
TEST(Sound, ComesBackWithTheNextOneAfterALoudspeakerWasLost) {
  TemporaryFolder folder;
  std::filesystem::create_directory(folder.path());
  setenv("SDL_AUDIODRIVER", "disk", 1);
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  setenv("SDL_DISKAUDIODELAY", "2", 1);
  const auto isHeard = [](const char* loudspeaker) {
    for (int i = 0; i < 5000; ++i) {
      Sound::update(0);
      SDL_Delay(1);
      if (Files::readText(loudspeaker).value_or("").find_first_not_of('\0') != std::string::npos) return true;
    }
    return false;
  };
  setenv("SDL_DISKAUDIOFILE", folder.path("first").c_str(), 1);
  Stage::open({.back = StageBack::kWindow});
  Sound::play("sound/Mus_Club", true);
  EXPECT_TRUE(isHeard("first"));

  SDL_Event loss{.adevice = {.type = SDL_AUDIODEVICEREMOVED, .which = 2}};
  SDL_PushEvent(&loss);
  setenv("SDL_DISKAUDIOFILE", folder.path("second").c_str(), 1);
  Sound::play("sound/nothing");
  EXPECT_TRUE(isHeard("second"));
  EXPECT_THAT(Mix_GetSoundFonts(), EndsWith("instruments.sf2"));
  Stage::close();
}

// The sound server may start after the game. Until then, the game has another driver, without a loudspeaker.
TEST(Sound, ComesWithTheNextOneWhereThereWasNoLoudspeakerYet) {
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  setenv("SDL_AUDIODRIVER", "disk", 1);
  setenv("SDL_DISKAUDIOFILE", "/nowhere/sound", 1);
  Stage::open({.back = StageBack::kWindow});
  Sound::play("sound/nothing");
  EXPECT_EQ(Mix_QuerySpec(nullptr, nullptr, nullptr), 0);

  setenv("SDL_AUDIODRIVER", "dummy", 1);
  Sound::play("sound/nothing");
  EXPECT_EQ(Mix_QuerySpec(nullptr, nullptr, nullptr), 1);
  Stage::close();
}

// A player who closes the game shouldn't have to wait for pictures that nobody will see.
TEST(WorkThread, LeavesWhatStillWaitsWhenItEnds) {
  std::atomic<int> begun = 0;
  {
    WorkThread thread;
    for (int i = 0; i < 3; ++i)
      thread.run([&begun] {
        ++begun;
        SDL_Delay(50);
      });
    while (begun == 0) SDL_Delay(1);
  }
  EXPECT_EQ(begun, 1);
}

struct ToneCase {
  const char* notes;
  bool isRight;
};

TEST(Tones, AreRenderedOrRefused) {
  for (auto [notes, isRight] : {ToneCase{"880:60 1320:90", true},
                                {"600>200:120", true},
                                {"~3000:80", true},
                                {"", false},
                                {"880", false},
                                {"880:", false},
                                {"0:50", false},
                                {"880:60x", false},
                                {"x:3", false}})
    EXPECT_EQ(!Tones::render(notes, 1).empty(), isRight) << notes;
  EXPECT_NE(Tones::render("~880:60", 1), Tones::render("880:60", 1)) << "the \"~\" must make a hiss, not a beep";
}
