#include "qel/gameplay/campaign/stage/model/BaseStageMap.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"
#include "qel/gameplay/campaign/stage/model/LevelLock.h"
#include "qel/gameplay/campaign/stage/model/StageRewards.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/Rewards.h"
#include "qel/rules/stage/StageRules.h"

void BaseStageMap::sync(const Value& mapData) {
  if (_points.empty()) {
    buildPoints();
    buildStarBoxes();
  }
  for (const auto& [pointId, data] : mapData[getPointsKey()].entries()) syncPoint(pointId, data);
  for (const auto& [startId, stop] : mapData["runBoxes"].entries())
    if (const BaseStagePoint* start = getPointById(startId); start && start->getBox())
      start->getBox()->setStop(stop.asText());
  judgeStarBoxes(mapData["starRewards"]);
  _continueDiamondTime = mapData["continueDiamondTime"].asInt32(_continueDiamondTime);
}

void BaseStageMap::buildPoints() {
  for (const Value& pointId : _getConfig()["SubPoint"].items()) {
    const Ref<BaseStagePoint> point = createPoint(pointId.asText());
    adopt(point);
    _points.push_back(point);
  }
}

void BaseStageMap::adopt(const Ref<BaseStagePoint>& point) {
  point->setIndex(getPointCount() + 1);
  point->setOwner(this);
  _pointsById[point->getId()] = point;
}

void BaseStageMap::buildStarBoxes() {
  for (const Value& box : _getConfig()["StarReward"].items())
    _starBoxes.push_back({.stars = box["stars"].asInt32(),
                          .rewardId = box["reward"].asText(),
                          .bubbleRewardId = box["bubble"].asText()});
  std::ranges::stable_sort(_starBoxes, {}, &StarBox::stars);
}

void BaseStageMap::syncPoint(std::string_view pointId, Value data) {
  if (data["stars"].asInt() > 0) data.set("isPass", true);
  if (BaseStagePoint* point = getPointById(pointId)) point->sync(data);
}

void BaseStageMap::judgeStarBoxes(const Value& starRewards) {
  const int stars = getCurrentStarCount();
  for (StarBox& box : _starBoxes) {
    const bool isTaken = std::ranges::count(starRewards.items(), Value(box.stars)) > 0;
    if (!isTaken && box.boxState == StageBoxState::kHasReceived) continue;
    if (keepsLastStates()) box.lastState = box.boxState;
    if (isTaken)
      box.boxState = StageBoxState::kHasReceived;
    else
      box.boxState = box.stars <= stars ? StageBoxState::kCanReceive : StageBoxState::kCannotReceive;
  }
}

const Value& BaseStageMap::_getConfig() const { return ConfigReader::requireRecordById(getConfigName(), _id); }

std::string BaseStageMap::getLookEnding() const {
  const std::string look = _getConfig()["Look"].asText();
  return look.empty() ? "" : "_" + look;
}

std::string BaseStageMap::getName() const { return Strings::get(_getConfig()["Name"].text()); }

StageType BaseStageMap::getType() const { return _owner->getType(); }

StageLock BaseStageMap::isUnlock() const {
  if (StageLock lock = _owner->isUnlock(); !lock) return lock;
  const auto isPassed = [this](const std::string& pointId) {
    const BaseStagePoint* point = _owner->getPointById(pointId);
    return point && point->isPass();
  };
  switch (StageRules::findLock(*StageRules::findMap(_id), {_owner->getPlayer()->getLevel(), isPassed})) {
    case StageRules::Lock::kMapBefore:
      return {false, Strings::get("Stage_Lock_Map", {{"name", _owner->getMapByIndex(_index - 1)->getName()}})};
    case StageRules::Lock::kLevel: return lockUntilLevel(*_owner->getPlayer(), getNeededLevel(), "Stage_Lock_Level");
    default: return {};
  }
}

bool BaseStageMap::isPass() const {
  return std::ranges::all_of(_points, [](const auto& point) { return point->isPass() || !point->isNumbered(); });
}

BaseStagePoint* BaseStageMap::getPointByIndex(int index) const {
  return index >= 1 && index <= getPointCount() ? _points[static_cast<size_t>(index - 1)].get() : nullptr;
}

BaseStagePoint* BaseStageMap::getPointById(std::string_view pointId) const {
  const auto found = _pointsById.find(pointId);
  return found == _pointsById.end() ? nullptr : found->second.get();
}

int BaseStageMap::getCurrentStarCount() const {
  int stars = 0;
  for (const Ref<BaseStagePoint>& point : _points) stars += point->isNumbered() ? point->getStarCount() : 0;
  return stars;
}

int BaseStageMap::getTotalStarCount() const {
  int stars = 0;
  for (const Ref<BaseStagePoint>& point : _points) stars += point->isNumbered() ? point->getTotalStarCount() : 0;
  return stars;
}

Value BaseStageMap::getStarBoxRewards(size_t box) const {
  return Rewards::merge(
      Value::list({StageRewards::getContent(_starBoxes.at(box).rewardId), StageRewards::getDrops(_id)}));
}

bool BaseStageMap::takeJustReady(size_t box) {
  StarBox& starBox = _starBoxes.at(box);
  if (starBox.boxState != StageBoxState::kCanReceive || starBox.lastState != StageBoxState::kCannotReceive)
    return false;
  starBox.lastState.reset();
  return true;
}

bool BaseStageMap::hasReadyStarBox() const {
  return std::ranges::count(_starBoxes, StageBoxState::kCanReceive, &StarBox::boxState) > 0;
}

bool BaseStageMap::hasRedPoint() const {
  return hasReadyStarBox() || std::ranges::any_of(_points, [](const auto& point) {
           return point->hasRewardToTake() || (point->getBox() && point->getBox()->hasRedPoint()) ||
                  (point->isPass() && point->findRunBox());
         });
}

bool BaseStageMap::hasPlainRewards() const {
  return hasReadyStarBox() || std::ranges::any_of(_points, [](const auto& point) {
           const StagePointBox* box = point->getBox();
           return point->hasRewardToTake() || (box && box->getKind() == ElementKind::kBox && box->hasRedPoint());
         });
}

Value BaseStageMap::getContinueDiamonds() const {
  return _showDiamondAnim ? _getConfig()["ContinueDiamonds"] : Value();
}

Ref<Image> BaseStageMap::createBg() const {
  const std::string picture = getBgPath();
  return picture.empty() ? nullptr : make<Image>(picture);
}
