#include "qel/gameplay/campaign/stage/controller/MapNews.h"

#include "foundation/Format.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"
#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"

namespace {

constexpr std::string_view kNewMapKey = "stage_newMap_", kAllPassKey = "stage_allPass_";

std::string getAnimKey(std::string_view key, StageType type) {
  return StringFormat("{}{}", key, static_cast<int>(type));
}

}  // namespace

bool MapNews::isOwed(std::string_view key, StageType type, int mapIndex) const {
  return mapIndex > _customData->getValue(PrefixType::kGlobal, getAnimKey(key, type))
                        .asInt32(_reachedAtLogin[getAnimKey(key, type)].asInt32(INT_MAX));
}

void MapNews::markShown(std::string_view key, StageType type, int mapIndex) {
  if (isOwed(key, type, mapIndex)) _customData->setValue(PrefixType::kGlobal, getAnimKey(key, type), mapIndex, true);
}

bool MapNews::hasNewMapAnim(StageType type, int mapIndex) const {
  const BaseStageMap* map = _stageSystem->getMap(type, mapIndex);
  return map && isOwed(kNewMapKey, type, mapIndex) && map->isUnlock();
}

bool MapNews::hasAllPassAnim(StageType type, int mapIndex) const {
  const BaseStageMap* map = _stageSystem->getMap(type, mapIndex);
  return map && isOwed(kAllPassKey, type, mapIndex) && map->isPass();
}

void MapNews::setNewMapAnim(StageType type, int mapIndex) { markShown(kNewMapKey, type, mapIndex); }

void MapNews::setAllPassAnim(StageType type, int mapIndex) { markShown(kAllPassKey, type, mapIndex); }

void MapNews::checkMapAnimData() {
  for (const StageType type : {StageType::kMain, StageType::kElite, StageType::kHard}) {
    const BaseStage* stage = _stageSystem->getStage(type);
    _reachedAtLogin.set(getAnimKey(kNewMapKey, type), stage->getUnlockMapCount());
    _reachedAtLogin.set(getAnimKey(kAllPassKey, type), stage->getMaxPassMapIndex());
  }
}

void MapNews::keepCount() {
  Value missing = Value::map();
  for (const auto& [key, reached] : _reachedAtLogin.entries())
    if (!_customData->getValue(PrefixType::kGlobal, key)) missing.set(key, reached);
  if (!missing.empty()) _customData->setValues(PrefixType::kGlobal, missing);
}
