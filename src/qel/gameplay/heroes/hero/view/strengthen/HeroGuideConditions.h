#pragma once

#include "vosk/Injectable.h"

class GuideSystem;
class HeroSystem;
namespace story {
class StoryDirector;
}

// Tells the guides whether a hero can be composed, and whether the one that they teach with can evolve.
class HeroGuideConditions : public Injectable {
 protected:
  void userInject() override;

 private:
  Inject<GuideSystem> _guideSystem{this};
  Inject<HeroSystem> _heroSystem{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
