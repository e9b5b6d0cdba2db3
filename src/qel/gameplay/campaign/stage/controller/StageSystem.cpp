#include "qel/gameplay/campaign/stage/controller/StageSystem.h"

#include <algorithm>

#include "foundation/ErrorTrap.h"
#include "foundation/Format.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/campaign/eventPoint/controller/EventPointsSystem.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureSystem.h"
#include "qel/gameplay/campaign/stage/controller/HeroPresents.h"
#include "qel/gameplay/campaign/stage/controller/MapNews.h"
#include "qel/gameplay/campaign/stage/controller/StageBattles.h"
#include "qel/gameplay/campaign/stage/model/EliteStage.h"
#include "qel/gameplay/campaign/stage/model/HardStage.h"
#include "qel/gameplay/campaign/stage/model/MainStage.h"
#include "qel/gameplay/campaign/stage/service/StageService.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

LinkAnswer checkStageLink(URLContext& context, const Value& params) {
  const StageLock lock = context.getInjector()->getInstance<StageSystem>()->checkEnabled(params);
  return {lock.isUnlocked, lock.tip, lock.tip};
}

}  // namespace

void StageSystem::userInject() {
  Actor::userInject();
  _stages[StageType::kMain] = getInjector()->instantiate<MainStage>();
  _stages[StageType::kElite] = getInjector()->instantiate<EliteStage>();
  _stages[StageType::kHard] = getInjector()->instantiate<HardStage>();
  _stages[StageType::kAdventure] = getInjector()->instantiate<AdventureStage>();
  for (const auto& [type, stage] : _stages) autoManageObject(stage)->sync({});
  UrlEntryManage::setCheck("stageView", checkStageLink);
  _systemKeeper->registerCondition("STAGE",
                                   whileAlive([this](const Value& pointId) { return isPassed(pointId.text()); }));
}

// ---- the player's data

void StageSystem::syncLogin(std::string_view part, const Value& data) {
  if (part == "player.stages") return syncStages(data);
  _heroPresents->syncStageHeroPresent(data);
}

void StageSystem::syncDiff(std::string_view part, const Value& data) {
  if (part != "player.stages") return _heroPresents->syncDiffStageHeroPresent(data);
  const bool wasWaiting = _heroPresents->isWaiting();
  _mapNews->keepCount();
  syncStages(data);
  _heroPresents->onPointsPassed(wasWaiting);
}

void StageSystem::syncStages(const Value& stages) {
  for (const auto& [type, stage] : _stages)
    if (const Value& data = stages[std::to_string(static_cast<int>(type))]) trycall([&] { stage->sync(data); });
}

void StageSystem::startAfterLogin() { _mapNews->checkMapAnimData(); }

// ---- lookups

BaseStage* StageSystem::getStage(StageType type) const {
  const auto found = _stages.find(type);
  return found == _stages.end() ? nullptr : found->second.get();
}

BaseStageMap* StageSystem::getMap(StageType type, int mapIndex) const {
  const BaseStage* stage = getStage(type);
  return stage ? stage->getMapByIndex(mapIndex) : nullptr;
}

BaseStageMap* StageSystem::getMapById(std::string_view mapId) const {
  for (const auto& [type, stage] : _stages)
    if (BaseStageMap* map = stage->getMapById(mapId)) return map;
  return nullptr;
}

BaseStagePoint* StageSystem::getPointById(std::string_view pointId) const {
  for (const auto& [type, stage] : _stages)
    if (BaseStagePoint* point = stage->getPointById(pointId)) return point;
  return nullptr;
}

BaseStagePoint* StageSystem::getCurPassPoint(StageType type) const {
  const BaseStage* stage = getStage(type);
  return stage ? stage->getCurPassPoint() : nullptr;
}

int StageSystem::getPointIndexById(std::string_view pointId) const {
  const BaseStagePoint* point = getPointById(pointId);
  return point ? point->getIndex() : 0;
}

int StageSystem::getMapIndexByPointId(std::string_view pointId) const {
  const BaseStagePoint* point = getPointById(pointId);
  return point ? point->getOwner()->getIndex() : 0;
}

bool StageSystem::isPointsInSameMap(std::string_view oneId, std::string_view otherId) const {
  const BaseStagePoint* one = getPointById(oneId);
  return one && one->getOwner()->getPointById(otherId);
}

bool StageSystem::isPassed(std::string_view pointId) const {
  const BaseStagePoint* point = getPointById(pointId);
  return point && point->isPass();
}

// ---- ways in

StageLock StageSystem::checkEnabled(const Value& data) const {
  const BaseStage* stage = getStage(static_cast<StageType>(data["stageType"].asInt32(1)));
  if (!stage) return {false, Strings::get("Item_PleaseWait")};
  if (StageLock lock = stage->isUnlock(); !lock) return lock;
  if (const BaseStageMap* map = getMapById(data["mapId"].text()))
    if (StageLock lock = map->isUnlock(); !lock) return lock;
  const BaseStagePoint* point = getPointById(data["pointId"].text());
  if (!point) return {};
  return point->isHide() ? point->getOwner()->isUnlock() : point->isUnlock();
}

bool StageSystem::tryEnter(const Value& data, const Callback<void(Value)>& gotoView) {
  const StageLock lock = checkEnabled(data);
  if (!lock)
    dispatch(ShowTipEvent(lock.tip));
  else if (gotoView)
    gotoView(data);
  else
    dispatch(ViewEvent(EVT_PUSH_VIEW, "stageView", {}, data));
  return lock.isUnlocked;
}

void StageSystem::describeEntry(std::string_view entryId, EntryState& state) {
  if (entryId == "elite") state.hasRedPoint = hasUnclaimedReward(StageType::kElite);
  if (entryId == "adventure") state.hasRedPoint = _adventure->isShowHomeAdventureBubble();
  if (entryId == "adventureBox") state.isShown = _adventure->isShowHomeAdventureBubble();
  if (entryId != "stage") return;
  state.hasRedPoint = hasUnclaimedReward(StageType::kMain) || hasUnclaimedReward(StageType::kHard) ||
                      hasPotRed(StageType::kMain) || _heroPresents->hasPresentRed(StageType::kMain);
  const BaseStagePoint* next = getStage(StageType::kMain)->getNextPoint();
  if (!next) return;
  const BaseStageMap& map = *next->getOwner();
  state.status = map.isUnlock()
                     ? StringFormat("{}-{} {}", map.getIndex(), next->getOrder(), next->getName())
                     : Strings::get("Stage_MapOpens", {{"map", map.getIndex()}, {"level", map.getNeededLevel()}});
}

// ---- fighting and sweeping

void StageSystem::requestEnter(const Value& params, const std::vector<std::string>& loadingList, bool,
                               Callback<void()> entered) {
  BaseStagePoint* point = getPointById(params["pointId"].text());
  if (!point) return;
  if (!point->isMiniGame()) return _battles->enter(*point, loadingList, std::move(entered));
  entered();
  dispatch(Event(EVT_STAGE_MINIGAME, Value::map({{"pointId", point->getId()}})));
}

void StageSystem::requestEnter(const std::string& pointId) {
  requestEnter(Value::map({{"pointId", pointId}}), {}, false);
}

void StageSystem::requestStageRankReport(const std::string& rid, const std::string& pointId,
                                         const std::string& teamId) {
  if (const BaseStagePoint* point = getPointById(pointId))
    _battles->replay(*point, Value::map({{"rid", rid}, {"pointId", pointId}, {"teamId", teamId}}));
}

bool StageSystem::isStoolTeamOpen(std::string_view unlockId) const {
  return unlockId.empty() || _systemKeeper->isUnlock(unlockId);
}

bool StageSystem::isPointCanWipeOnce(std::string_view pointId) const {
  const BaseStagePoint* point = getPointById(pointId);
  return point && point->canWipeOnce() &&
         _systemKeeper->isUnlock(point->getType() == StageType::kElite ? "Elite_Raid" : "Normal_OnceRaid");
}

bool StageSystem::isOpenSweep50() const { return _systemKeeper->isUnlock("Sweep_50").isUnlocked; }

ResponseCallback StageSystem::tellWipes() {
  return onSuccess([this](const Value& data) { dispatch(Event(EVT_STAGE_WIPE_SUCC, data)); });
}

void StageSystem::requestWipe(const std::string& mapId, const std::string& pointId, int times) {
  _service->requestWipe(Value::map({{"mapId", mapId}, {"pointId", pointId}, {"times", times}}), true, tellWipes());
}

void StageSystem::requestSuperWipe(StageType type) {
  _service->requestSuperWipe(Value::map({{"stageType", type}}), true, tellWipes());
}

// ---- red points

bool StageSystem::hasShowRedPoint(StageType type, int lastMapIndex, int firstMapIndex) const {
  for (int index = firstMapIndex; index <= lastMapIndex; ++index) {
    const BaseStageMap* map = getMap(type, index);
    if (!map) break;
    if (map->hasRedPoint()) return true;
  }
  return false;
}

bool StageSystem::hasPotRed(StageType type, int lastMapIndex, int firstMapIndex) const {
  for (int index = firstMapIndex; index <= lastMapIndex; ++index) {
    const BaseStageMap* map = getMap(type, index);
    if (!map) break;
    if (_eventPoints->hasRipePot(map->getStageEventPoint())) return true;
  }
  return false;
}

bool StageSystem::hasGuideOpenEventPoint(StageType type, int mapIndex) const {
  const BaseStageMap* map = getMap(type, mapIndex);
  return map && _eventPoints->hasOpenGuide(map->getStageEventPoint());
}
