#pragma once

#include "vosk/Injectable.h"

class GuideSystem;
class HeroRedPoints;
namespace story {
class StoryDirector;
}

// Provides two conditions for guides: whether the hero with whom they explain composing can be composed, and whether
// the one with whom they explain evolving can evolve. Also tells links to the hero screen whether their tab is open.
class HeroGuideConditions : public Injectable {
 protected:
  void userInject() override;

 private:
  Inject<GuideSystem> _guideSystem{this};
  Inject<HeroRedPoints> _redPoints{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
