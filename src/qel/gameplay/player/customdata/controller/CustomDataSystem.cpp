#include "qel/gameplay/player/customdata/controller/CustomDataSystem.h"

#include "foundation/TimeUtil.h"
#include "host/Sdk.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/ResetUtils.h"

namespace {

std::string toGlanceKey(std::string_view tag) { return "glance_" + std::string(tag); }

}  // namespace

Value CustomDataSystem::getValue(PrefixType type, std::string_view key, const Value& otherwise) const {
  const Value& value = _data->getValue(CustomData::toServerKey(type, key));
  return value.isNothing() ? otherwise : value;
}

// True if the server has the value or will have it. A value that is under way counts rather than the saved one, since
// the server will overwrite that.
bool CustomDataSystem::isSaved(const std::string& serverKey, const Value& value) const {
  auto sent = _sent.find(serverKey);
  return (sent != _sent.end() ? sent->second.value : _data->getValue(serverKey)) == value;
}

void CustomDataSystem::setValue(PrefixType type, std::string_view key, const Value& value, bool immediately) {
  const std::string serverKey = CustomData::toServerKey(type, key);
  if (isSaved(serverKey, value)) return;
  if (immediately) _data->setValue(serverKey, value);
  save(Value::map({{serverKey, value}}));
  if (type == PrefixType::kGuide) trackGuide(key);
}

void CustomDataSystem::setValues(PrefixType type, const Value& values) {
  Value updateData = Value::map();
  bool isNew = false;
  for (const auto& [key, value] : values.entries()) {
    const std::string serverKey = CustomData::toServerKey(type, key);
    isNew = isNew || !isSaved(serverKey, value);
    updateData.set(serverKey, value);
  }
  if (isNew) save(updateData);
}

void CustomDataSystem::delValues(PrefixType type, const std::vector<std::string>& keys) {
  Value serverKeys = Value::list(), flags = Value::map();
  for (const std::string& key : keys) {
    const std::string serverKey = CustomData::toServerKey(type, key);
    serverKeys.add(serverKey);
    flags.set(serverKey, {});
  }
  const int request = noteSent(flags);
  getService()->requestDeleteData(Value::map({{"delData", serverKeys}}), false,
                                  whileAlive([this, flags, request](const Response& response) {
                                    onAnswered(flags, request, response.isSuccess());
                                  }));
}

void CustomDataSystem::clearValuesByType(PrefixType type) {
  std::vector<std::string> keys;
  const Value values = _data->getValuesByType(type);
  for (const auto& [key, value] : values.entries()) keys.push_back(key);
  if (!keys.empty()) delValues(type, keys);
}

void CustomDataSystem::save(const Value& updateData) {
  const int request = noteSent(updateData);
  getService()->requestSaveData(Value::map({{"updateData", updateData}}), false,
                                whileAlive([this, updateData, request](const Response& response) {
                                  onAnswered(updateData, request, response.isSuccess());
                                }));
}

int CustomDataSystem::noteSent(const Value& flags) {
  ++_requests;
  for (const auto& [serverKey, value] : flags.entries()) _sent[serverKey] = {value, _requests};
  return _requests;
}

void CustomDataSystem::onAnswered(const Value& flags, int request, bool isSuccess) {
  for (const auto& [serverKey, value] : flags.entries()) {
    if (isSuccess) _data->setValue(serverKey, value);
    if (auto sent = _sent.find(serverKey); sent != _sent.end() && sent->second.request == request) _sent.erase(sent);
  }
}

void CustomDataSystem::requestGetData(bool notShowWaiting, const Callback<void()>& callback) {
  getService()->requestGetData(!notShowWaiting, onSuccess([this, callback](const Value& data) {
    syncDiff({}, data["customData"]);
    callback();
  }));
}

void CustomDataSystem::syncDiff(std::string_view, const Value& data) {
  if (!data.isNothing()) _data->sync(data);
}

void CustomDataSystem::trackGuide(std::string_view name) const {
  if (_sdk)
    _sdk->trackEvent(TrackEvent_Type::kTutorialCompletion,
                     Value::map({{"username", _developSystem->getPlayer()->getNickName()}, {"guidename", name}}));
}

void CustomDataSystem::markGameGlanceByTag(std::string_view tag) {
  setValue(PrefixType::kGlobal, toGlanceKey(tag), true, true);
}

bool CustomDataSystem::getGameGlanceByTag(std::string_view tag) const {
  return getValue(PrefixType::kGlobal, toGlanceKey(tag)).isOn();
}

bool CustomDataSystem::getDateGlanceByTag(std::string_view tag) {
  const DateTime date = TimeUtil::remoteDate(ResetUtils::toPlayerDay(GameServerAgent::remoteTimestamp()));
  const int today = (date.year * 100 + date.month) * 100 + date.day;
  if (getValue(PrefixType::kGlobal, toGlanceKey(tag)).asInt() == today) return true;
  setValue(PrefixType::kGlobal, toGlanceKey(tag), today, true);
  return false;
}
