#include "qel/gameplay/campaign/stage/controller/StageGuideAnswers.h"

#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "qel/gameplay/campaign/stage/controller/HeroPresents.h"
#include "qel/gameplay/campaign/stage/controller/MapNews.h"
#include "qel/gameplay/campaign/stage/controller/StageBoxes.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"
#include "qel/gameplay/lobby/guide/controller/GuideSystem.h"
#include "story/StoryDirector.h"

void StageGuideAnswers::userInject() {
  Injectable::userInject();
  _storyDirector->answer("hasNewMapAnim", whileAlive([this](const Value& arguments) {
                           const StageType type = arguments[0] == "ELITE" ? StageType::kElite : StageType::kMain;
                           return Value(_mapNews->hasNewMapAnim(type, arguments[1].asInt32()));
                         }));
  _storyDirector->answer("hasPointAllPassAnim", whileAlive([this](const Value& arguments) {
                           return Value(_mapNews->hasAllPassAnim(StageType::kMain, arguments[0].asInt32()));
                         }));
  _storyDirector->answer("hasStageHeroPresent", whileAlive([this](const Value&) { return Value(hasPresentToShow()); }));
  _storyDirector->answer("nohasAdventureEmbattle",
                         whileAlive([this](const Value&) { return Value(!_adventureSystem->hasAdventureTeam()); }));
  _storyDirector->answer("checkAdventureBoxCanOpen",
                         whileAlive([this](const Value&) { return Value(_adventureSystem->getStage().canOpenBox()); }));

  // Other features ask the next two questions.
  _storyDirector->answer("hasUnclaimedReward", whileAlive([this](const Value& arguments) {
                           return Value(_stageSystem->hasUnclaimedReward(static_cast<StageType>(arguments[0].asInt())));
                         }));
  _storyDirector->answer(
      "canSweepPoint", whileAlive([this](const Value& arguments) {
        const std::string pointId = arguments[0].asText();
        const BaseStagePoint* point = _stageSystem->getPointById(pointId);
        return Value(point && _stageSystem->isPointCanWipeOnce(pointId) && point->getChallengeTimes() > 0);
      }));

  _guideSystem->registerCondition("guide_reward_get",
                                  whileAlive([this] { return _boxes->isPointBoxCanReceived(StageType::kMain, 1, 4); }));
}

bool StageGuideAnswers::hasPresentToShow() const {
  const StageHeroPresent* present = _heroPresents->getStageHeroPresent();
  return (present && (present->getIsFirstUnlock() || present->getIsFirstFinish())) ||
         _guideSystem->isPopupOpen("StageHeroPresentView");
}
