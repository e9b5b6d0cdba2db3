#include "qel/gameplay/campaign/stage/controller/HeroPresents.h"

#include <algorithm>
#include <utility>

#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/campaign/stage/service/StageService.h"

HeroPresents::HeroPresents() {
  for (const auto& [id, present] : ConfigReader::getDataTable("StageHeroPresent").entries())
    _presents.push_back(make<StageHeroPresent>(present));
}

void HeroPresents::syncStageHeroPresent(const Value& presents) {
  for (const auto& [id, data] : presents.entries())
    if (StageHeroPresent* present = find(id)) present->setReceived(data["received"].isOn());
}

void HeroPresents::syncDiffStageHeroPresent(const Value& presents) {
  syncStageHeroPresent(presents);
  if (StageHeroPresent* next = getStageHeroPresent(); next && presents.has(next->getId())) next->setIsFirstUnlock(true);
  dispatch(Event(EVT_STAGE_REFRESH_HEROPRESENT));
}

void HeroPresents::onPointsPassed(bool wasWaiting) {
  if (!wasWaiting && isWaiting()) getStageHeroPresent()->setIsFirstFinish(true);
}

StageHeroPresent* HeroPresents::find(std::string_view presentId) const {
  const auto found = std::ranges::find(_presents, presentId, [](const auto& present) { return present->getId(); });
  return found == _presents.end() ? nullptr : found->get();
}

StageHeroPresent* HeroPresents::getStageHeroPresent() const {
  const auto found = std::ranges::find_if(_presents, [](const auto& present) { return !present->isReceived(); });
  return found == _presents.end() ? nullptr : found->get();
}

StageHeroPresent* HeroPresents::getStageHeroPresentCompulsively() {
  StageHeroPresent* next = getStageHeroPresent();
  if (!next || isWaiting()) return nullptr;
  return std::exchange(_urgedId, next->getId()) == next->getId() ? nullptr : next;
}

bool HeroPresents::isWaiting() const {
  const StageHeroPresent* next = getStageHeroPresent();
  return next && _stageSystem->isPassed(next->getPointId());
}

bool HeroPresents::hasHeroPresentRedPoint(std::string_view presentId) const {
  return isWaiting() && getStageHeroPresent()->getId() == presentId;
}

bool HeroPresents::isHeroPresentReceivedById(std::string_view presentId) const {
  const StageHeroPresent* present = find(presentId);
  return present && present->isReceived();
}

void HeroPresents::requestHeroPresent(const std::string& presentId, Callback<void(const Value&)> callback) {
  _service->requestHeroPresent(Value::map({{"presentId", presentId}}), true,
                               onSuccess([callback](const Value& data) { callback(data["rewards"]); }));
}
