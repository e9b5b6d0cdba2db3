#pragma once

#include "qel/gameplay/trade/shop/model/ShopGroup.h"

// The player's shops, by their ids. He has those that are open to him.
class Shop {
 public:
  // Shop id to all of that shop; to what has changed in it.
  void initSync(const Value& shops) {
    for (const auto& [shopId, data] : shops.entries()) findOrMake(shopId).sync(data);
  }
  void sync(const Value& shops) {
    for (const auto& [shopId, data] : shops.entries()) findOrMake(shopId).syncDiff(data);
  }

  // Null when the server has sent nothing of it.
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
