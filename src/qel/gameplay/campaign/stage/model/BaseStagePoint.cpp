/*
 * Joins a point's fixed config record, loaded once in the constructor, with the player's progress,
 * which `sync` brings in. Getters read one or both of these: the shown rewards, for example,
 * depend on the config and on whether the point is passed. Type, player and lock are asked through
 * the owning map, so `setOwner` must have run before they are used.
 */
#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/stage/model/BaseStage.h"
#include "qel/gameplay/campaign/stage/model/StageRewards.h"
#include "qel/gameplay/campaign/stage/model/StarConditionText.h"
#include "qel/rules/Rewards.h"
#include "qel/rules/stage/StageRules.h"

const std::string& StageRunBox::getInitialPoint() const { return _start->getOwner()->getId(); }

BaseStagePoint::BaseStagePoint(std::string pointId, std::string configName)
    : _id(std::move(pointId)),
      _configName(std::move(configName)),
      _config(ConfigReader::requireRecordById(_configName, _id)) {
  if (_config.has("Element") && !_config["Element"].empty()) _box = make<StagePointBox>(this, _config["Element"]);
}

// Each current value is passed as the default, so a field missing from the change keeps what it
// had.
void BaseStagePoint::sync(const Value& data) {
  _stars = data["stars"].asInt32(_stars);
  _isPass = data["isPass"].asFlag(_isPass);
  if (_box) _box->sync(data["box"]);
}

StageType BaseStagePoint::getType() const { return _owner->getType(); }

Player* BaseStagePoint::getPlayer() const { return _owner->getOwner()->getPlayer(); }

// The map's own lock comes first. Then the nearest numbered point before this one decides, and
// points beside the road are skipped: if point 3 is once-only, point 4 needs point 2. With no
// numbered point before it, the point is open.
StageLock BaseStagePoint::isUnlock() const {
  if (StageLock lock = _owner->isUnlock(); !lock) return lock;
  for (int index = _index - 1; index >= 1; --index) {
    const BaseStagePoint& before = *_owner->getPointByIndex(index);
    if (!before.isNumbered()) continue;
    if (before.isPass()) break;
    return {false, Strings::get("Stage_Lock_Point", {{"name", before.getName()}})};
  }
  return {};
}

const Value& BaseStagePoint::getStarCondition() const { return StageRules::getStarConditions(_config); }

// Stars count from 1 but the list from 0, so star 1 reads entry 0.
std::string BaseStagePoint::describeStar(int star) const { return describeStarCondition(getStarCondition()[star - 1]); }

bool BaseStagePoint::canWipeOnce() const {
  const StageRules::PointPlace* place = StageRules::findPoint(_id);
  return place && StageRules::canSweep(*place, _stars);
}

std::string BaseStagePoint::getName() const { return Strings::get(_config["Name"].text()); }

std::string BaseStagePoint::getDesc() const {
  return _config["Desc"].isOn() ? Strings::get(_config["Desc"].text()) : "";
}

std::string BaseStagePoint::getBanner() const {
  if (_config["Banner"].isOn()) return _config["Banner"].asText();
  return ConfigReader::getDataByNameIdAndKey("Background", _config["Background"].asText(), "BackgroundPic").asText();
}

std::vector<std::string> BaseStagePoint::getLoadingList() const {
  std::vector<std::string> ids;
  for (const Value& id : _config["LoadingList"].items()) ids.push_back(id.asText());
  return ids;
}

// Merges three sources: the first win's reward, replaced by an empty value once the point is
// passed, the point's own drops, and the drops shared by its stage type.
Value BaseStagePoint::getShowRewards() const {
  return Rewards::merge(
      Value::list({_isPass ? Value() : StageRewards::getContent(_config["FirstReward"]), StageRewards::getDrops(_id),
                   StageRewards::getDrops(StageRules::getWord(getType()))}));
}

// The stage type's drops count only if the point has none of its own; the first entry gives the
// item.
std::string BaseStagePoint::getMainItemId() const {
  const Value own = StageRewards::getDrops(_id);
  return (own.empty() ? StageRewards::getDrops(StageRules::getWord(getType())) : own)[0]["code"].asText();
}

Value BaseStagePoint::getStarReward() const {
  return Value::map({{"firstreward", _config["FirstReward"]}, {"fullstarreward", _config["FullStarReward"]}});
}

// The result points into `_runBoxes`, so don't keep it across `addRunBoxRoute`, which may move the
// elements.
const StageRunBox* BaseStagePoint::findRunBox() const {
  const auto found = std::ranges::find_if(_runBoxes, &StageRunBox::getInPoint);
  return found == _runBoxes.end() ? nullptr : &*found;
}
