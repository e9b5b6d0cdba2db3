#include "qel/gameplay/campaign/stage/model/BaseStage.h"

#include <stdexcept>

#include "foundation/Format.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/stage/StageRules.h"

void BaseStage::sync(const Value& data) {
  if (_maps.empty()) return buildMaps(data["stageMaps"]);
  std::string unknownId;
  for (const auto& [mapId, mapData] : data["stageMaps"].entries())
    if (BaseStageMap* map = getMapById(mapId))
      map->sync(mapData);
    else
      unknownId = mapId;
  if (!unknownId.empty()) throw std::runtime_error(StringFormat("{}:sync: mapId unexist : {}", _className, unknownId));
}

const Value& BaseStage::getMapIds() const { return StageRules::getMapIds(_type); }

void BaseStage::buildMaps(const Value& stageMaps) {
  for (const Value& mapId : getMapIds().items()) {
    BaseStageMap& map = *_maps.emplace_back(createMap(mapId.asText()));
    map.setIndex(getMapCount());
    map.setOwner(this);
    map.sync(stageMaps[mapId.text()]);
  }
  for (const Ref<BaseStageMap>& map : _maps)
    for (const Ref<BaseStagePoint>& point : map->getPoints())
      if (point->getBox() && point->getBox()->getKind() == ElementKind::kRun) layRunBoxRoute(*point->getBox());
}

void BaseStage::layRunBoxRoute(const StagePointBox& start) const {
  for (const Value& stop : start.getConfig()["content"].items())
    if (BaseStagePoint* point = getPointById(stop["point"].text())) point->addRunBoxRoute(start);
}

StageLock BaseStage::isUnlock() const {
  const SystemKeeper::Unlock unlock = _systemKeeper->isUnlock(StageRules::getFeatureId(_type));
  return {unlock.isUnlocked, unlock.tip};
}

Player* BaseStage::getPlayer() const { return _developSystem->getPlayer(); }

BaseStageMap* BaseStage::getMapByIndex(int index) const {
  return index >= 1 && index <= getMapCount() ? _maps[static_cast<size_t>(index - 1)].get() : nullptr;
}

BaseStageMap* BaseStage::getMapById(std::string_view mapId) const {
  for (const Ref<BaseStageMap>& map : _maps)
    if (map->getId() == mapId) return map.get();
  return nullptr;
}

BaseStagePoint* BaseStage::getPointById(std::string_view pointId) const {
  for (const Ref<BaseStageMap>& map : _maps)
    if (BaseStagePoint* point = map->getPointById(pointId)) return point;
  return nullptr;
}

int BaseStage::getUnlockMapCount() const {
  int count = 0;
  while (count < getMapCount() && getMapByIndex(count + 1)->isUnlock()) ++count;
  return count;
}

int BaseStage::getMaxPassMapIndex() const {
  int index = 0;
  while (index < getMapCount() && getMapByIndex(index + 1)->isPass()) ++index;
  return index;
}

BaseStagePoint* BaseStage::getCurPassPoint() const {
  BaseStagePoint* last = nullptr;
  for (const Ref<BaseStageMap>& map : _maps)
    for (const Ref<BaseStagePoint>& point : map->getPoints())
      if (point->isNumbered() && point->isPass()) last = point.get();
  return last;
}

BaseStagePoint* BaseStage::getNextPoint() const {
  for (const Ref<BaseStageMap>& map : _maps)
    for (const Ref<BaseStagePoint>& point : map->getPoints())
      if (point->isNumbered() && !point->isPass()) return point.get();
  return nullptr;
}
