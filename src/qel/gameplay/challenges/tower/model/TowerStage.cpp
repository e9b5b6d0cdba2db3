#include "qel/gameplay/challenges/tower/model/TowerStage.h"

#include <algorithm>
#include <stdexcept>

#include "qel/base/text/Strings.h"

TowerStage::TowerStage(std::string id)
    : _stageId(std::move(id)),
      _index(_stageId.substr(_stageId.find('_') + 1)),
      _config(ConfigReader::getRecordById("TowerPhase", _stageId)) {
  if (!_config) throw std::invalid_argument("\"TowerPhase\" has no record " + _stageId);
  initFloors();
}

void TowerStage::synchronize(const Value& data) {
  if (data.has("phaseId")) _stageId = data["phaseId"].asText();
  _seasonId = data["seasonId"].asInt32(_seasonId);
  _startTime = data["startTime"].asInt(_startTime);
  _maxLastingTime = data["maxLastingTime"].asInt(_maxLastingTime);
}

void TowerStage::initFloors() {
  _floors.clear();
  for (const Value& id : _config["LevelIndex"].items()) _floors.emplace_back(id.asText(), getMaxFloor() + 1);
}

void TowerStage::syncFloors(const Value& floors) {
  for (const Value& entry : floors.items())
    if (const auto floor = std::ranges::find(_floors, entry["floor"].asText(), &TowerFloor::getId);
        floor != _floors.end())
      floor->synchronize(entry);
}

void TowerStage::syncExtraData(const Value& data) {
  _clubScore = data["clubScore"].asInt(_clubScore);
  _clubRank = data["clubRank"].asInt(_clubRank);
  for (const char* key : {"completeNum", "allFindHeroNum", "highestScore", "openBoxNum"})
    if (data.has(key)) _completeNum = data[key].asInt();
}

std::string TowerStage::getTitle() const { return Strings::get(_config["StageName"].text()); }
std::string TowerStage::getDesc() const { return Strings::get(_config["StageRuleDesc"].text()); }

const TowerFloor* TowerStage::getFloorById(std::string_view id) const {
  const auto floor = std::ranges::find(_floors, id, &TowerFloor::getId);
  return floor == _floors.end() ? nullptr : &*floor;
}

const TowerFloor* TowerStage::getFloorByIndex(int index) const {
  return index >= 1 && index <= getMaxFloor() ? &_floors[static_cast<size_t>(index - 1)] : nullptr;
}
