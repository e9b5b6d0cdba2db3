#include "qel/gameplay/campaign/stage/controller/StageGuideAnswers.h"

#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/lobby/guide/controller/GuideSystem.h"
#include "story/StoryDirector.h"

void StageGuideAnswers::userInject() {
  Injectable::userInject();
  _storyDirector->answer("hasNewMapAnim", whileAlive([this](const Value& arguments) {
                           const StageType type = arguments[0] == "ELITE" ? StageType::kElite : StageType::kMain;
                           return Value(_stageSystem->hasNewMapAnim(type, arguments[1].asInt32()));
                         }));
  _storyDirector->answer("hasPointAllPassAnim", whileAlive([this](const Value& arguments) {
                           return Value(_stageSystem->hasAllPassAnim(StageType::kMain, arguments[0].asInt32()));
                         }));
  _storyDirector->answer("hasStageHeroPresent", whileAlive([this](const Value&) { return Value(hasPresentToShow()); }));
  _storyDirector->answer("nohasAdventureEmbattle",
                         whileAlive([this](const Value&) { return Value(!_stageSystem->hasAdventureTeam()); }));
  _storyDirector->answer("checkAdventureBoxCanOpen",
                         whileAlive([this](const Value&) { return Value(_stageSystem->getAdventure().canOpenBox()); }));

  _guideSystem->registerCondition(
      "guide_reward_get", whileAlive([this] { return _stageSystem->isPointBoxCanReceived(StageType::kMain, 1, 4); }));
}

bool StageGuideAnswers::hasPresentToShow() const {
  const StageHeroPresent* present = _stageSystem->getStageHeroPresent();
  return (present && (present->getIsFirstUnlock() || present->getIsFirstFinish())) ||
         _guideSystem->isPopupOpen("StageHeroPresentView");
}
