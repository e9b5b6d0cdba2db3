#pragma once

#include "vosk/Injectable.h"

class AdventureSystem;
class GuideSystem;
class HeroPresents;
class MapNews;
class StageBoxes;
class StageSystem;
namespace story {
class StoryDirector;
}

// Answers the questions that guides and other features ask about the campaign.
class StageGuideAnswers : public Injectable {
 protected:
  void userInject() override;

 private:
  bool hasPresentToShow() const;

  Inject<AdventureSystem> _adventureSystem{this};
  Inject<StageBoxes> _boxes{this};
  Inject<HeroPresents> _heroPresents{this};
  Inject<MapNews> _mapNews{this};
  Inject<GuideSystem> _guideSystem{this};
  Inject<StageSystem> _stageSystem{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
