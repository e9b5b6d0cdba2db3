#include "qel/gameplay/trade/shop/model/ShopGroup.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/systems/PlayerDataParts.h"
#include "qel/gameplay/player/bag/model/Bag.h"

ShopGroup::ShopGroup(std::string shopId)
    : _shopId(std::move(shopId)), _config(ConfigReader::getRecordById("Shop", _shopId)) {}

void ShopGroup::sync(const Value& data) {
  for (const Ref<ShopGoods>& goods : std::vector(_goods))
    if (!data["positions"].has(goods->getPositionId())) remove(goods->getPositionId());
  _buyTimes.clear();
  _refreshTimes = 0;
  syncDiff(data);
}

void ShopGroup::syncDiff(const Value& data) {
  if (data.has("updateTime") && std::exchange(_updateTime, data["updateTime"].asInt()) != data["updateTime"].asInt())
    for (const Ref<ShopGoods>& goods : _goods) goods->renew();
  if (data.has("refreshTimes")) _refreshTimes = data["refreshTimes"].asInt();
  for (const auto& [positionId, times] : data["buyTimes"].entries()) _buyTimes[positionId] = times.asInt();
  for (const auto& [positionId, position] : data["positions"].entries()) syncGoods(positionId, position);
  std::ranges::stable_sort(_goods, {}, [](const Ref<ShopGoods>& goods) { return goods->getIndex(); });
}

// Leaves out goods that the game's tables don't have.
void ShopGroup::syncGoods(const std::string& positionId, const Value& data) {
  if (IS_SERVER_DELETE_FLAG(data)) return remove(positionId);
  if (!getShopGoodById(positionId)) _goods.push_back(make<ShopGoods>(_shopId, positionId));
  ShopGoods* goods = getShopGoodById(positionId);
  goods->sync(data);
  if (!goods->getConfig()) remove(positionId);
}

void ShopGroup::delGoods(const Value& positions) {
  for (const auto& [positionId, mark] : positions.entries())
    if (!mark.isMap()) remove(positionId);
}

void ShopGroup::remove(std::string_view positionId) {
  const Ref<ShopGoods> goods(getShopGoodById(positionId));
  if (!goods) return;
  goods->withdraw();
  std::erase(_goods, goods);
}

ShopGoods* ShopGroup::getShopGoodById(std::string_view goodId) const {
  const auto found = std::ranges::find_if(_goods, [goodId](const auto& one) { return one->getPositionId() == goodId; });
  return found == _goods.end() ? nullptr : found->get();
}

ShopGoods* ShopGroup::getShopGoodByIndex(size_t index) const {
  return index >= 1 && index <= _goods.size() ? _goods[index - 1].get() : nullptr;
}

int64_t ShopGroup::getBuyTimes(std::string_view positionId) const {
  const auto found = _buyTimes.find(positionId);
  return found == _buyTimes.end() ? 0 : found->second;
}

std::optional<int64_t> ShopGroup::getUpdateTime() const {
  return _updateTime > 0 ? std::optional(_updateTime) : std::nullopt;
}

int64_t ShopGroup::getRefreshRemainTime() const {
  return std::max<int64_t>(0, _updateTime - GameServerAgent::remoteTimestamp());
}

int64_t ShopGroup::getRemainRefreshTimes() const { return std::max<int64_t>(0, getRefreshMaxTimes() - _refreshTimes); }

// Each refresh of a day has its price. When the list of prices ends, the last one is repeated.
int64_t ShopGroup::getRefreshPrice() const {
  const Value& prices = ConfigReader::getConfigValue("Shop_RefreshPrice");
  return prices[std::min(static_cast<size_t>(_refreshTimes), prices.size() - 1)].asInt();
}
