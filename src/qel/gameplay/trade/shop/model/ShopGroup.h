#pragma once

#include <map>
#include <optional>
#include <vector>

#include "qel/gameplay/trade/shop/model/ShopGoods.h"

// One shop with its goods. Both stay the same objects when the server changes them.
class ShopGroup : public Object {
 public:
  explicit ShopGroup(std::string shopId);

  // All of the shop: a position that isn't named is gone.
  void sync(const Value& data);
  // What has changed.
  void syncDiff(const Value& data);
  // A map whose keys are the positions.
  void delGoods(const Value& positions);

  const std::string& getShopId() const { return _shopId; }
  const Value& getShopConfig() const { return _config; }
  std::string_view getResetMode() const { return _config["ResetSystem"]["resetMode"].text(); }
  // The coin that it shows.
  std::string getReShow() const { return _config["RsShow"].asText(); }

  const std::vector<Ref<ShopGoods>>& getGoodsList() const { return _goods; }
  // By its position id; by its place in the list, from 1. Null when there is none.
  ShopGoods* getShopGoodById(std::string_view goodId) const;
  ShopGoods* getShopGoodByIndex(size_t index) const;
  int64_t getBuyTimes(std::string_view positionId) const;

  // When it is next drawn anew.
  std::optional<int64_t> getUpdateTime() const;
  int64_t getRefreshRemainTime() const;
  // The player's own refreshes, today.
  int64_t getRefreshMaxTimes() const { return _config["RefreshTimes"].asInt(); }
  int64_t getRemainRefreshTimes() const;
  int64_t getRefreshPrice() const;

 private:
  void syncGoods(const std::string& positionId, const Value& data);
  void remove(std::string_view positionId);

  std::string _shopId;
  Value _config;
  std::vector<Ref<ShopGoods>> _goods;
  std::map<std::string, int64_t, std::less<>> _buyTimes;
  int64_t _updateTime = 0, _refreshTimes = 0;
};
