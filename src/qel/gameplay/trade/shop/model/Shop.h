#pragma once

#include "qel/gameplay/trade/shop/model/ShopGroup.h"

// The player's shops by their ids. Only the shops that are open to the player are there.
class Shop {
 public:
  // `initSync` takes all of the shops that it names, `sync` only what has changed in them. Both take shop ids to data.
  void initSync(const Value& shops) {
    for (const auto& [shopId, data] : shops.entries()) findOrMake(shopId).sync(data);
  }
  void sync(const Value& shops) {
    for (const auto& [shopId, data] : shops.entries()) findOrMake(shopId).syncDiff(data);
  }

  // Returns null if the server has sent nothing about the shop.
  ShopGroup* getShopGroupById(std::string_view shopId) const {
    const auto found = _groups.find(shopId);
    return found == _groups.end() ? nullptr : found->second.get();
  }

 private:
  ShopGroup& findOrMake(const std::string& shopId) {
    Ref<ShopGroup>& group = _groups[shopId];
    if (!group) group = make<ShopGroup>(shopId);
    return *group;
  }

  std::map<std::string, Ref<ShopGroup>, std::less<>> _groups;
};
