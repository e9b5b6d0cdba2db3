#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "engine/stage/StageProbe.h"
#include "foundation/Format.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "story/StoryDirector.h"
#include "story/nodes/StoryScene.h"
#include "tests/support/PlayingTest.h"

// Tests stories and guides. The game has its usual stories until `writeStories` puts the test's own in their place.
// These may use the short forms of data/stories/forms.
class StoryTest : public PlayingTest {
 protected:
  using PlayingTest::PlayingTest;
  ~StoryTest() override {
    std::filesystem::remove_all(_folder);
    std::filesystem::remove(_folder + ".released");
  }

  story::StoryDirector& director() { return system<story::StoryDirector>(); }

  void writeStories(std::string_view text) {
    if (std::filesystem::create_directories(_folder)) std::filesystem::copy("data/stories/forms", _folder + "/forms");
    std::ofstream(_folder + "/own.story") << text;
    useOwnStories();
  }
  void writeForms(const std::string& name, std::string_view text) {
    std::ofstream(_folder + "/forms/" + name + ".story") << text;
  }
  void setReleaseTime(int64_t seconds) {
    std::ofstream(_folder + ".released") << seconds;
    director().getSandbox().forgetNames();
  }
  // Lets the game read the test's stories. Call it again after a login.
  void useOwnStories() { director().getSandbox() = story::Sandbox(_folder); }

  // Plays these lines as a story whose curtain is open. `ended` counts how often the story has called back.
  void playSteps(const std::string& lines) {
    writeStories("use chapter\nstory own\n  open 0" + lines);
    ended = 0;
    director().getStoryAgent().play("own", [this](auto&&...) { ++ended; });
  }
  Node& onStage(const std::string& path) { return *node("story").findDescendant(path)->getChildren()[0]; }
  bool hasStage() { return scene().getView()->findDescendant("story") != nullptr; }
  void tapAnywhere() {
    StageProbe::tapAt({300, 400});
    step(0);
  }

  int ended = 0;

 private:
  const std::string _folder = BUILD_DIR "/tests/stories." + std::to_string(getpid());
};
