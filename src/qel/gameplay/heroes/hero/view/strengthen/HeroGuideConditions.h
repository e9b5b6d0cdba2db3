#pragma once

#include "vosk/Injectable.h"

class GuideSystem;
class HeroRedPoints;
namespace story {
class StoryDirector;
}

// Tells the guides whether the heroes that they teach with can be composed and can evolve. Tells links whether the tab
// of the hero screen that they lead to is open.
class HeroGuideConditions : public Injectable {
 protected:
  void userInject() override;

 private:
  Inject<GuideSystem> _guideSystem{this};
  Inject<HeroRedPoints> _redPoints{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
