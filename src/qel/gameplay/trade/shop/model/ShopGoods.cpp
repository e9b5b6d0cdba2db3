#include "qel/gameplay/trade/shop/model/ShopGoods.h"

#include <tuple>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/base/text/Strings.h"

void ShopGoods::sync(const Value& data) {
  const auto before = std::tuple(getRewardId(), _updateTime, _endTime);
  if (data.has("goodsId")) _config = ConfigReader::getRecordById("ShopGoods", data["goodsId"]);
  _index = data["index"].asInt32(_index);
  if (data.has("stock")) _stock = data["stock"].asInt();
  if (data.has("updateTime")) _updateTime = data["updateTime"].asInt(ShopRules::kNoOwnTime);
  if (data.has("endTime")) _endTime = data["endTime"].asInt();
  if (before != std::tuple(getRewardId(), _updateTime, _endTime)) renew();
}

void ShopGoods::withdraw() {
  _isWithdrawn = true;
  renew();
}

std::string ShopGoods::getName() const {
  return _config["Name"].isOn() ? Strings::get(_config["Name"].text()) : RewardSystem::getName(getRewardInfo());
}

int64_t ShopGoods::getPercentOff() const {
  const int64_t full = _config["OldPrice"].asInt();
  return full > getPrice() ? (full - getPrice()) * 100 / full : 0;
}
