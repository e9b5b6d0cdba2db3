#pragma once

#include "vosk/Injectable.h"

class GuideSystem;
class StageSystem;
namespace story {
class StoryDirector;
}

// Answers what guides ask about the campaign.
class StageGuideAnswers : public Injectable {
 protected:
  void userInject() override;

 private:
  bool hasPresentToShow() const;

  Inject<StageSystem> _stageSystem{this};
  Inject<GuideSystem> _guideSystem{this};
  Inject<story::StoryDirector> _storyDirector{this};
};
