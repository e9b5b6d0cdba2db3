#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/gameplay/trade/shop/model/ShopConfig.h"

// One position of a shop, and the record of "ShopGoods" that lies on it just now.
class ShopGoods : public Object {
 public:
  ShopGoods(std::string shopId, std::string positionId)
      : _shopId(std::move(shopId)), _positionId(std::move(positionId)) {}

  // The fields that have changed.
  void sync(const Value& data);
  // Its whole shop was drawn anew; it has left the shop.
  void renew() { ++_edition; }
  void withdraw();
  // Grows whenever what was on sale here has made way for something else.
  int getEdition() const { return _edition; }

  const std::string& getShopId() const { return _shopId; }
  const std::string& getPositionId() const { return _positionId; }
  int getIndex() const { return _index; }
  const Value& getConfig() const { return _config; }

  // A goods holds its rewards itself, so its id is theirs.
  std::string getRewardId() const { return _config["Id"].asText(); }
  const Value& getRewards() const { return _config["Reward"]; }
  const Value& getRewardInfo() const { return getRewards()[0]; }
  // A pack's own, else that of the thing.
  std::string getName() const;

  int64_t getStock() const { return _stock; }
  std::string getCostType() const { return _config["CostType"].asText(); }
  int64_t getPrice() const { return _config["Price"].asInt(); }
  // 0 without a discount.
  int64_t getPercentOff() const;
  // The record of "Pay" of goods that cost money, else empty.
  std::string getPayId() const { return _config["Pay"].asText(); }
  const Value& getItemCanBuyCondition() const { return _config["Condition"]; }
  std::string_view getUnlockTipsId() const { return _config["UnlockTips"].text(); }

  // It restocks on its own time.
  bool isResetGood() const { return _config["Restock"].isOn(); }
  // `ShopRules::kNoOwnTime` for the others.
  int64_t getUpdateTime() const { return _updateTime; }
  bool hasOwnTime() const { return _updateTime != ShopRules::kNoOwnTime; }

  // Of time-limited goods: when it leaves sale, and how often it may be bought.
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
