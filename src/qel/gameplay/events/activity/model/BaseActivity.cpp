#include "qel/gameplay/events/activity/model/BaseActivity.h"

#include <algorithm>

#include "foundation/TimeUtil.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/config/GameConfigs.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/model/ActivityModel.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/ActivityRules.h"

BaseActivity::BaseActivity(std::string id)
    : _id(std::move(id)),
      _config(ConfigReader::requireRecordById("Activity", ActivityRules::getRealId(_id))),
      _activityConfig(_config["ActivityConfig"]) {}

void BaseActivity::synchronize(const Value& data) {
  _startTimeMs = data["startTime"].asInt(_startTimeMs);
  _endTimeMs = data["endTime"].asInt(_endTimeMs);
  _giftEndTime = data["giftEndTime"].asInt(_giftEndTime);
  for (const auto& [key, setting] : data["config"].entries()) _activityConfig.set(key, setting);
  for (const auto& [childId, childData] : data["subActivities"].entries()) synchronizeChild(childId, childData);
}

void BaseActivity::synchronizeChild(const std::string& childId, const Value& data) {
  Ref<BaseActivity> child(getSubActivityById(childId));
  if (!child) {
    child = ActivityModel::createRecord(*getInjector(), childId);
    if (!child) return;
    child->_parentId = _id;
    _children.insert(std::ranges::upper_bound(_children, child, comesBefore), child);
  }
  child->synchronize(data);
}

void BaseActivity::syncDeleteData(const Value& deleted) {
  for (const auto& [childId, part] : deleted["subActivities"].entries()) {
    BaseActivity* child = getSubActivityById(childId);
    if (child && part.isMap())
      child->syncDeleteData(part);
    else
      std::erase_if(_children, [child](const Ref<BaseActivity>& other) { return other.get() == child; });
  }
}

BaseActivity* BaseActivity::getSubActivityById(std::string_view childId) const {
  const auto found =
      std::ranges::find(_children, childId, [](const auto& child) { return std::string_view(child->_id); });
  return found == _children.end() ? nullptr : found->get();
}

bool BaseActivity::comesBefore(const Ref<BaseActivity>& a, const Ref<BaseActivity>& b) {
  return a->getShowIndex() != b->getShowIndex() ? a->getShowIndex() < b->getShowIndex() : a->_id < b->_id;
}

std::string BaseActivity::getTabName() const { return Strings::get(_config["Title"].text()); }
Player* BaseActivity::getPlayer() const { return _playerSource->getPlayer(); }
bool BaseActivity::meets(const Value& condition) const { return _conditionSource->isConditionReached(condition); }

bool BaseActivity::isOpen() const {
  // The server sends a run only once it has begun, whatever the clock says here. Its children are sent before their day
  // comes.
  const bool hasBegun = _parentId.empty() || _startTimeMs <= GameServerAgent::remoteTimeMillis();
  return hasBegun && meets(_config["ClientCondition"]) && !GameConfigs::isOn(getSwitch());
}

bool BaseActivity::isOver() const { return _endTimeMs <= GameServerAgent::remoteTimeMillis(); }

void BaseActivity::tellClosed() {
  for (const Ref<BaseActivity>& child : _children) child->tellClosed();
  for (const Callback<void()>& callback : std::exchange(_closeCallbacks, {})) callback();
}
