#include "qel/gameplay/campaign/stage/controller/StageSystem.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "foundation/ErrorTrap.h"
#include "foundation/Format.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/battle/view/BattleSceneData.h"
#include "qel/gameplay/campaign/eventPoint/controller/EventPointsSystem.h"
#include "qel/gameplay/campaign/stage/StageEvents.h"
#include "qel/gameplay/campaign/stage/adventure/AdventureStage.h"
#include "qel/gameplay/campaign/stage/controller/HeroPresents.h"
#include "qel/gameplay/campaign/stage/controller/MapNews.h"
#include "qel/gameplay/campaign/stage/model/EliteStage.h"
#include "qel/gameplay/campaign/stage/model/HardStage.h"
#include "qel/gameplay/campaign/stage/model/MainStage.h"
#include "qel/gameplay/campaign/stage/service/StageService.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/gameplay/player/reset/ResetId.h"
#include "qel/rules/HeroTeam.h"
#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/toast/ToastEvent.h"
#include "vosk/Injector.h"

namespace {

Value namePoint(const std::string& mapId, const std::string& pointId) {
  return Value::map({{"mapId", mapId}, {"pointId", pointId}});
}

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
  _heroPresents = autoManageObject(getInjector()->instantiate<HeroPresents>(this));
  _mapNews = autoManageObject(getInjector()->instantiate<MapNews>(this));
  UrlEntryManage::setCheck("stageView", checkStageLink);
  _systemKeeper->registerCondition("STAGE",
                                   whileAlive([this](const Value& pointId) { return isPassed(pointId.text()); }));
}

// ---- the player's data

void StageSystem::syncLogin(std::string_view part, const Value& data) {
  if (part == "player.stages") return syncStages(data);
  if (part == "player.saStages") return getAdventure().sync(data);
  syncStageHeroPresent(data);
}

void StageSystem::syncDiff(std::string_view part, const Value& data) {
  if (part == "player.saStages") return syncAdventure(data);
  if (part != "player.stages") return syncDiffStageHeroPresent(data);
  const bool wasWaiting = _heroPresents->isWaiting();
  _mapNews->keepCount();
  syncStages(data);
  _heroPresents->onPointsPassed(wasWaiting);
}

void StageSystem::syncStages(const Value& stages) {
  for (const auto& [type, stage] : _stages)
    if (const Value& data = stages[std::to_string(static_cast<int>(type))]) trycall([&] { stage->sync(data); });
}

void StageSystem::doReset(std::string_view resetId, const Value&, const Value&) {
  if (resetId != ResetId::kStageAdventureSchoolReset) static_cast<EliteStage&>(*getStage(StageType::kElite)).beginDay();
}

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
  if (entryId == "adventure") state.hasRedPoint = isShowHomeAdventureBubble();
  if (entryId == "adventureBox") state.isShown = isShowHomeAdventureBubble();
  if (entryId != "stage") return;
  state.hasRedPoint = hasUnclaimedReward(StageType::kMain) || hasUnclaimedReward(StageType::kHard) ||
                      hasPotRed(StageType::kMain) || hasPresentRed(StageType::kMain);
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
  getInjector()->getInstance<MiniGameSystem>()->tryEnterByStage(point->getId());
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
  _service->requestWipe(namePoint(mapId, pointId).set("times", times), true, tellWipes());
}

void StageSystem::requestSuperWipe(StageType type) {
  _service->requestSuperWipe(Value::map({{"stageType", type}}), true, tellWipes());
}

// ---- boxes

ResponseCallback StageSystem::tellRewards(EventType event) {
  return onSuccess([this, event](const Value& data) {
    dispatch(Event(event, Value::map({{"response", data["rewards"]}})));
  });
}

void StageSystem::requestOpenMapBox(const std::string& mapId, int stars) {
  _service->requestOpenMapBox(Value::map({{"mapId", mapId}, {"stars", stars}}), true,
                              tellRewards(EVT_STAGE_BOX_RECEIVE_SUCC));
}

void StageSystem::requestOpenPointBox(const std::string& mapId, const std::string& pointId, bool notShowRewardView,
                                      OnRewards callback, Callback<void()> afterShown) {
  const Value::Function runBoxCallBack = [afterShown](const Value&) {
    afterShown();
    return Value();
  };
  _service->requestOpenPointBox(
      namePoint(mapId, pointId), true, onSuccess([=, this](const Value& data) {
        dispatch(Event(EVT_STAGE_BOX_RECEIVE_SUCC, Value::map({{"response", data["rewards"]},
                                                               {"notShowRewardView", notShowRewardView},
                                                               {"runBoxCallBack", runBoxCallBack}})));
        callback(data["rewards"]);
      }));
}

void StageSystem::requestSpecialBoxClick(const std::string& mapId, const std::string& pointId) {
  _service->requestSpecialBoxClick(namePoint(mapId, pointId), false, tellRewards(EVT_SPECIAL_BOX_CLICKED));
}

void StageSystem::requestRunBoxClick(const std::string& mapId, const std::string& pointId, const Value& data,
                                     bool blockUI) {
  _service->requestRunBoxClick(
      namePoint(mapId, pointId).set("originalPointId", data["originalPointId"]), blockUI,
      onSuccess([this, data](const Value& answer) {
        dispatch(Event(EVT_RUN_BOX_CLICKED, Value::map({{"param", data}, {"response", answer}})));
      }));
}

void StageSystem::requestOneKeyGetReward(const std::string& mapId) {
  _service->requestOneKeyGetReward(Value::map({{"mapId", mapId}}), true, tellRewards(EVT_STAGE_BOX_RECEIVE_SUCC));
}

void StageSystem::requestMapDiamond(const std::string& mapId, OnRewards callback) {
  _service->requestMapDiamond(Value::map({{"mapId", mapId}}), false,
                              onSuccess([callback](const Value& data) { callback(data["rewards"]); }));
}

bool StageSystem::isPointHasBox(std::string_view pointId) const {
  const BaseStagePoint* point = getPointById(pointId);
  return point && point->getBox() && point->getBox()->canHideRunBox();
}

bool StageSystem::isPointBoxCanReceived(StageType type, int mapIndex, int pointIndex) const {
  const BaseStageMap* map = getMap(type, mapIndex);
  const BaseStagePoint* point = map ? map->getPointByIndex(pointIndex) : nullptr;
  return point && point->getBox() && point->getBox()->hasRedPoint();
}

bool StageSystem::isShowOneKeyButton(StageType type, int mapIndex) const {
  if (type == StageType::kHard)
    return std::ranges::any_of(getStage(type)->getMaps(), [](const auto& map) { return map->hasPlainRewards(); });
  const BaseStageMap* map = getMap(type, mapIndex);
  return map && map->hasPlainRewards();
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

bool StageSystem::hasPresentRed(StageType type) const { return type == StageType::kMain && _heroPresents->isWaiting(); }

std::string StageSystem::getTabTipKey(StageType type) const {
  return StringFormat("{}_stageTabTip_{}", getStage(StageType::kMain)->getPlayer()->getRid(), static_cast<int>(type));
}

bool StageSystem::getStageTabFirstTipState(StageType type, bool isUnlocked) const {
  return isUnlocked && getStage(type) && !UserDefaults::getFlag(getTabTipKey(type));
}

void StageSystem::SetStageTabFirstTiped(StageType type) { UserDefaults::setFlag(getTabTipKey(type), true); }

// ---- its parts

bool StageSystem::hasNewMapAnim(StageType type, int mapIndex) const { return _mapNews->owesOpening(type, mapIndex); }
bool StageSystem::hasAllPassAnim(StageType type, int mapIndex) const { return _mapNews->owesPass(type, mapIndex); }
void StageSystem::setNewMapAnim(StageType type, int mapIndex) { _mapNews->setOpeningShown(type, mapIndex); }
void StageSystem::setAllPassAnim(StageType type, int mapIndex) { _mapNews->setPassShown(type, mapIndex); }
void StageSystem::checkMapAnimData() { _mapNews->startFromHere(); }

StageHeroPresent* StageSystem::getStageHeroPresent() const { return _heroPresents->getNext(); }
StageHeroPresent* StageSystem::getStageHeroPresentCompulsively() { return _heroPresents->getNextToUrge(); }
bool StageSystem::hasHeroPresentRedPoint(std::string_view id) const { return _heroPresents->canReceive(id); }
bool StageSystem::isHeroPresentReceivedById(std::string_view id) const { return _heroPresents->isReceived(id); }
void StageSystem::syncStageHeroPresent(const Value& presents) { _heroPresents->sync(presents); }
void StageSystem::syncDiffStageHeroPresent(const Value& presents) { _heroPresents->syncDiff(presents); }

void StageSystem::requestHeroPresent(const std::string& presentId, OnRewards callback) {
  _heroPresents->request(presentId, std::move(callback));
}

// ---- samples

Ref<BattleSceneData> StageSystem::makeBattle(const std::string& pointId, const Value& battleData, const Start& start) {
  return _battles->makeSample(pointId, battleData, start);
}

void StageSystem::startSampleBattle(const std::string& pointId, const Start& start) {
  dispatch(SceneEvent(EVT_SWITCH_SCENE, "battleScene", {}, makeBattle(pointId, makeSampleTeam(), start)->toValue()));
}

Value StageSystem::makeSampleTeam() {
  Value player = makePlayerBattleData("you", "You", {{"H001", 4}, {"H003", 5}, {"H006", 1}, {"H007", 0}, {"H008", 0}});
  Value souls = Value::list();
  for (const auto& [place, hero, soul] :
       {std::tuple{1, "H006", "Soul_I052"}, {4, "H001", "Soul_I002"}, {5, "H003", "Soul_I015"}})
    souls.add(
        Value::map({{"pos", place}, {"hero", StringFormat("Model_{}", hero)}, {"souls", Value::map({{soul, 1}})}}));
  Value profile = player["prof"];
  profile.set("soulInfos", souls);
  player.set("prof", profile);
  return Value::map({{"playerData", player}, {"logicSeed", 1}, {"dataSeed", 1}});
}
