#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/gameplay/trade/shop/model/ShopConfig.h"

// A position in a shop, and the record of "ShopGoods" that is on sale there now.
class ShopGoods : public Object {
 public:
  ShopGoods(std::string shopId, std::string positionId)
      : _shopId(std::move(shopId)), _positionId(std::move(positionId)) {}

  // Takes the fields that are there. The others keep their values.
  void sync(const Value& data);
  // Call `renew` when the whole shop has new goods, and `withdraw` when the position has left the shop.
  void renew() { ++_edition; }
  void withdraw();
  // Grows whenever this position gets new goods, and when it leaves the shop.
  int getEdition() const { return _edition; }

  const std::string& getShopId() const { return _shopId; }
  const std::string& getPositionId() const { return _positionId; }
  int getIndex() const { return _index; }
  const Value& getConfig() const { return _config; }

  // The rewards have no id of their own, so this is the id of the goods.
  std::string getRewardId() const { return _config["Id"].asText(); }
  const Value& getRewards() const { return _config["Reward"]; }
  const Value& getRewardInfo() const { return getRewards()[0]; }
  // Returns the name of the pack, or that of its first item if the pack has none.
  std::string getName() const;

  int64_t getStock() const { return _stock; }
  std::string getCostType() const { return _config["CostType"].asText(); }
  int64_t getPrice() const { return _config["Price"].asInt(); }
  // Returns the discount in percent, or 0 if there is none.
  int64_t getPercentOff() const;
  // Returns the id of the record of "Pay" if the goods cost money, otherwise "".
  std::string getPayId() const { return _config["Pay"].asText(); }
  const Value& getItemCanBuyCondition() const { return _config["Condition"]; }
  std::string_view getUnlockTipsId() const { return _config["UnlockTips"].text(); }

  // True if the goods restock by themselves, apart from the rest of the shop.
  bool isResetGood() const { return _config["Restock"].isOn(); }
  // Returns when the goods restock, in seconds of server time, or `ShopRules::kNoOwnTime` if they don't do so by
  // themselves.
  int64_t getUpdateTime() const { return _updateTime; }
  bool hasOwnTime() const { return _updateTime != ShopRules::kNoOwnTime; }

  // For packs of the time-limited shop: the end of the sale, and how often the player can buy the pack.
  int64_t getEndTime() const { return _endTime; }
  bool isOver(int64_t now) const { return _isWithdrawn || now >= _endTime; }
  int64_t getBuyTimes() const { return _config["Stock"].asInt(1); }

 private:
  std::string _shopId, _positionId;
  Value _config;
  int _index = 0, _edition = 0;
  int64_t _stock = 0, _updateTime = ShopRules::kNoOwnTime, _endTime = 0;
  bool _isWithdrawn = false;
};
