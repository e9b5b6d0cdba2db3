#include "qel/gameplay/campaign/stage/model/StagePointBox.h"

#include "qel/gameplay/campaign/stage/model/BaseStagePoint.h"
#include "qel/gameplay/campaign/stage/model/StageRewards.h"
#include "qel/rules/stage/StageRules.h"

StagePointBox::StagePointBox(BaseStagePoint* owner, Value config)
    : _owner(owner), _config(std::move(config)), _kind(StageRules::getKind(_config)) {
  if (_kind == ElementKind::kRun && !hasFirstBox()) _stop = owner->getId();
}

void StagePointBox::sync(const Value& data) {
  _isTaken = data["taken"].asFlag(_isTaken);
  _times = data["times"].asInt32(_times);
  _obtainTime = data["time"].asInt(_obtainTime);
}

Value StagePointBox::getRewards() const {
  return StageRewards::getContent(_config[_kind == ElementKind::kRun ? "reward_initial" : "reward"]);
}

StageBoxState StagePointBox::getBoxState() const {
  if (_isTaken) return StageBoxState::kHasReceived;
  return _kind == ElementKind::kTrap || _owner->isPass() ? StageBoxState::kCanReceive : StageBoxState::kCannotReceive;
}

bool StagePointBox::hasRedPoint() const {
  if (_isTaken || !_owner->isPass()) return false;
  switch (_kind) {
    case ElementKind::kQuestion:
    case ElementKind::kBoard: return false;
    case ElementKind::kTimes: return _times < StageRules::getFirstTimes(_config);
    case ElementKind::kRun: return hasFirstBox();
    default: return true;
  }
}

bool StagePointBox::canHideRunBox() const {
  return _kind == ElementKind::kBox || _kind == ElementKind::kMario || _kind == ElementKind::kTrap ||
         (_kind == ElementKind::kTimes && !_config["continue"].isOn());
}

std::map<int, Value> StagePointBox::getContentMaps() const {
  std::map<int, Value> records;
  for (const Value& record : _config["content"].items()) records[record["times"].asInt32()] = record;
  return records;
}
