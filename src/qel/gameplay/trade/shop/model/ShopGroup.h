#pragma once

#include <map>
#include <optional>
#include <vector>

#include "qel/gameplay/trade/shop/model/ShopGoods.h"

// A shop and its goods. The server's changes are written into the same objects, so screens may keep them.
class ShopGroup : public Object {
 public:
  explicit ShopGroup(std::string shopId);

  // Takes all of the shop. Positions that aren't named are removed.
  void sync(const Value& data);
  // Takes what has changed in the shop.
  void syncDiff(const Value& data);
  // Removes the positions that are keys of the map. A position whose value is a map stays, since only some of its
  // fields were deleted.
  void delGoods(const Value& positions);

  const std::string& getShopId() const { return _shopId; }
  const Value& getShopConfig() const { return _config; }
  std::string_view getResetMode() const { return _config["ResetSystem"]["resetMode"].text(); }
  // Returns the id of the currency that the shop's page shows.
  std::string getReShow() const { return _config["RsShow"].asText(); }

  const std::vector<Ref<ShopGoods>>& getGoodsList() const { return _goods; }
  // Find goods by the id of their position, or by their place in the list, counting from 1. Null if there are none.
  ShopGoods* getShopGoodById(std::string_view goodId) const;
  ShopGoods* getShopGoodByIndex(size_t index) const;
  // Returns how often the player has bought the goods that this position has now.
  int64_t getBuyTimes(std::string_view positionId) const;

  // Returns when the shop's goods are next replaced, or `std::nullopt` if the server hasn't told.
  std::optional<int64_t> getUpdateTime() const;
  int64_t getRefreshRemainTime() const;
  // Returns how often the player can refresh the shop for diamonds in a day, and how many of these refreshes are left
  // today.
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
