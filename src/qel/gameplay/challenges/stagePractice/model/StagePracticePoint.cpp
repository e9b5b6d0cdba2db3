/*
 * Holds a point's progress as the server reports it, and looks up its texts and battle data in the
 * config tables. The constructor loads the record and a starting team, and `sync` then lays
 * changes over them. Met conditions are kept as one-based positions, which `getStarCondDescs`
 * matches against the order of the record's conditions.
 */
#include "qel/gameplay/challenges/stagePractice/model/StagePracticePoint.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

// `_config` reads the member `_id`, as the parameter has been moved from, so `_id` must stay
// declared before `_config`.
StagePracticePoint::StagePracticePoint(std::string id, std::string mapId)
    : _id(std::move(id)),
      _mapId(std::move(mapId)),
      _config(ConfigReader::requireRecordById("StagePracticePoint", _id)),
      _team(PracticeRules::getInitialTeam(_config)) {}

// Keys that `data` lacks leave their fields alone, but `starIds` replaces the whole set. `_passed`
// can only turn on, and a call opens the point whatever keys it brings.
void StagePracticePoint::sync(const Value& data) {
  _passed = _passed || data["passed"].isOn();
  if (data["starIds"]) _starIds.clear();
  for (const Value& position : data["starIds"].items()) _starIds.insert(static_cast<size_t>(position.asInt()));
  if (data["firstPassReward"]) _firstPassState = static_cast<SPracticeRewardState>(data["firstPassReward"].asInt32());
  if (data["fullStarReward"]) _fullStarReward = static_cast<SPracticeRewardState>(data["fullStarReward"].asInt32());
  _star = data["stars"].asInt32(_star);
  if (data["teams"]) _team = data["teams"];
  _lockState = StagePracticeLockState::kUnLock;
}

std::string StagePracticePoint::getName() const { return Strings::get(_config["Name"].text()); }

std::string StagePracticePoint::getStageDesc() const {
  return _config["StageDesc"].isOn() ? Strings::get(_config["StageDesc"].text()) : "";
}

const Value& StagePracticePoint::getPlayerEnergy() const {
  return ConfigReader::getDataByNameIdAndKey("BattleConfig", _config["StageBattleConfig"].text(), "StageEnergy");
}

const Value& StagePracticePoint::getMatrix() const {
  return ConfigReader::requireRecordById("BattleMatrix", _config["BattleMatrix"].text());
}

std::vector<StagePracticePoint::StarCondDesc> StagePracticePoint::getStarCondDescs() const {
  const Value& keys = ConfigReader::getConfigValue("Stage_StarConditionDesc");
  std::vector<StarCondDesc> descs;
  for (const Value& condition : getStarCondition().items()) {
    // A `Death` condition with the value 0 has its own text; the others find theirs by type.
    const bool isLossless = condition["type"] == "Death" && condition["value"] == 0;
    const std::string_view key = isLossless ? "StarConditionDesc_Deathnothing" : keys[condition["type"].text()].text();
    // The size before the push is the index, so the second condition looks for position 2.
    descs.push_back({Strings::get(key, condition), _starIds.contains(descs.size() + 1)});
  }
  return descs;
}
