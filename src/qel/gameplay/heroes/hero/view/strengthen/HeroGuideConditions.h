#pragma once

#include "vosk/Injectable.h"

class GuideSystem;
class HeroRedPoints;
namespace story {
class StoryDirector;
}

// Tells the guides whether a hero can be composed, and whether the one that they teach with can evolve; and links
// whether the tab that they name is open.
class HeroGuideConditions : public Injectable {
 protected:
  void userInject() override;

 private:
  Inject<GuideSystem> _guideSystem{this};
  Inject<HeroRedPoints> _redPoints{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
