#include "qel/gameplay/campaign/stage/view/map/StageEntrySequence.h"

#include "qel/base/config/GameConfigs.h"
#include "qel/base/systems/StatisticSystem.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/controller/HeroPresents.h"
#include "qel/gameplay/campaign/stage/controller/MapNews.h"
#include "qel/gameplay/campaign/stage/view/map/MapCeremonies.h"
#include "qel/gameplay/campaign/stage/view/map/RechargePrompts.h"
#include "qel/gameplay/campaign/stage/view/map/StageButtons.h"
#include "qel/gameplay/campaign/stage/view/map/StageMapPages.h"
#include "qel/gameplay/contests/pageant/guide/BeautyStrategySystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/utils/Guide.h"
#include "story/StoryDirector.h"

void StageEntrySequence::userInject() {
  StageScreenPart::userInject();
  _prompts = bindWidget<RechargePrompts>(getView());
}

void StageEntrySequence::setBlockCoroutine(const Value& data) {
  if (_nextStep) return notifyWaiting(*this, "enter_home_view");
  _data = data;
  _nextStep = 0;
  goOn();
}

void StageEntrySequence::goOn() {
  using Self = StageEntrySequence;
  static constexpr Step kSteps[] = {&Self::showAllPass,     &Self::showLevelUp,    &Self::showNewSystem,
                                    &Self::showHeroPresent, &Self::showNewMap,     &Self::showOffers,
                                    &Self::turnToNewMap,    &Self::showBeautyGuide};
  while (_nextStep && *_nextStep < std::size(kSteps))
    if ((this->*kSteps[(*_nextStep)++])()) return;
  _nextStep.reset();
}

PopupDelegate StageEntrySequence::goOnAfterwards() {
  return whileAlive([this](const Value&) { goOn(); });
}

bool StageEntrySequence::showAllPass() {
  if (!_mapNews->hasAllPassAnim(getType(), getMapIndex())) return false;
  screen().getCeremonies().showPointAllPaseAnim(bind(&StageEntrySequence::goOn));
  return true;
}

bool StageEntrySequence::showLevelUp() {
  if (!_developSystem->getLevelupBackup()) return false;
  _developSystem->popupPlayerLevelup(goOnAfterwards());
  return true;
}

bool StageEntrySequence::showNewSystem() {
  const std::vector<Value> features = _systemKeeper->getUnlockSystemsByType(UnlockAnimView::kStage);
  if (features.empty() || !getView()->isVisible()) return false;
  Value data = Value::map({{"systemData", features.back()}, {"type", UnlockAnimView::kStage}});
  // The tab of the elite stage is never shown.
  if (Node* target = screen().getButtons().getNewSyatemTarget(features.back()["Id"].text());
      target && target->isVisible())
    data.set("targetNode", Ref<Node>(target));
  dispatch(PopupEvent("NewSystemView", data, goOnAfterwards()));
  return true;
}

bool StageEntrySequence::showHeroPresent() {
  StageHeroPresent* present = _heroPresents->getStageHeroPresent();
  if (!present || getType() == StageType::kAdventure || !(present->getIsFirstUnlock() || present->getIsFirstFinish()))
    return false;
  present->setIsFirstUnlock(false);
  present->setIsFirstFinish(false);
  dispatch(PopupEvent("StageHeroPresentView", {}, goOnAfterwards()));
  StatisticSystem::send({{"type", "guideflow"}, {"point", "guide_2_1_hero_present_view"}});
  return true;
}

bool StageEntrySequence::showNewMap() {
  screen().getCeremonies().runReservedNewMapAnim();
  return false;
}

bool StageEntrySequence::showOffers() {
  _prompts->checkRechargePop(_data);
  return false;
}

// Turns to the next map if it has just opened. The player has to leave the first two main maps by hand, so after the
// second one a hand points at the arrow to the third.
bool StageEntrySequence::turnToNewMap() {
  constexpr int kLastGuidedMap = 2;
  if (screen().getPages().canGotoNextMap())
    screen().getPages().turnRight();
  else if (getType() == StageType::kMain && getMapIndex() == kLastGuidedMap &&
           _mapNews->hasNewMapAnim(getType(), kLastGuidedMap + 1))
    dispatch(Event(EVT_SKILLGUIDE_FINISH));
  return false;
}

// Opens the album of heroines, once for each player on a device, and never while a guide leads the player.
bool StageEntrySequence::showBeautyGuide() {
  if ((getType() != StageType::kMain && getType() != StageType::kElite) || !_systemKeeper->isUnlock("GuildFlower") ||
      GameConfigs::isOn("closeBeautyStrategy") || GameConfigs::isOn("noHomePopups") ||
      getInjector()->getInstance<story::StoryDirector>()->getGuideAgent().isGuiding() ||
      !getInjector()->getInstance<BeautyStrategySystem>()->hasPoppedOut())
    return false;
  dispatch(ViewEvent(EVT_SHOW_POPUP, "beautyStrategyMainView", {}, Value::map(), goOnAfterwards()));
  return true;
}
