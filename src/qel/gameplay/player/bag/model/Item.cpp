#include "qel/gameplay/player/bag/model/Item.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

namespace {

std::string textOf(const Value& key) { return key.text().empty() ? std::string() : Strings::get(key.text()); }

}  // namespace

Item::Item(std::string_view itemId) : _config(ConfigReader::getRecordById("Item", itemId)) {}

void Item::synchronize(const Value& data) {
  _acquireTime = data["acquireTime"].asInt(_acquireTime);
  _recoverTime = data["recoverTime"].asInt(_recoverTime);
}

std::string Item::getName() const { return textOf(_config["Name"]); }
std::string Item::getDesc() const { return textOf(_config["Desc"]); }
std::string Item::getFunctionDesc() const { return textOf(_config["FunctionDesc"]); }

const Value& Item::getReward(size_t index) const {
  return ConfigReader::getRecordById("Reward", getRewardIds()[index - 1].asText());
}

std::optional<int64_t> Item::getResTime(int64_t now) const {
  const Value& coolDown = _config["CDTime"];
  if (coolDown.isNothing() || coolDown.asText().empty()) return {};
  return coolDown.asInt() - (now - _acquireTime);
}

std::string Item::getName(std::string_view itemId) {
  return textOf(ConfigReader::getDataByNameIdAndKey("Item", itemId, "Name"));
}

bool Item::isItemType(std::string_view itemId, std::string_view type) {
  return ConfigReader::getDataByNameIdAndKey("Item", itemId, "SubType").text() == type;
}
