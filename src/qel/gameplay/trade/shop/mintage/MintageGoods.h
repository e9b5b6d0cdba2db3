#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/rules/shop/MintageRules.h"

// Something on sale in the mint: a record of "MintageMall" or "MintageGoods", and how often the player has bought it.
class MintageGoods : public Object {
 public:
  explicit MintageGoods(Value config) : _config(std::move(config)) {}

  void synchronize(int64_t buyTimes, int64_t batch) {
    _buyTimes = buyTimes;
    _batch = batch;
  }

  std::string getId() const { return _config["Id"].asText(); }
  const Value& getConfig() const { return _config; }
  std::string getRewardId() const { return _config["Reward"].asText(); }
  const Value& getReward() const;

  int64_t getBuyTimes() const { return _buyTimes; }
  // Returns how often the player can buy it: in the whole event for the main mall (free goods: in a day), in this batch
  // for the random mall. `MintageRules::kNoLimit` if there is no limit.
  int64_t getLimit() const {
    const Value& limit = _config["BuyLimitTimes"];
    return limit.isList() ? MintageRules::getOfBatch(limit, _batch) : limit.asInt();
  }
  bool isSoldOut() const { return MintageRules::isSoldOut(_buyTimes, getLimit()); }

  // The price in the random mall.
  std::string getCostItem() const { return _config["CostItem"].asText(); }
  int64_t getPrice() const { return _config["Price"].asInt(); }
  // Returns the value of the goods in percent of their price: 200 if they cost half of their full price. 0 if they cost
  // the full price.
  int64_t getValuePercent() const;

 private:
  Value _config;
  int64_t _buyTimes = 0, _batch = 0;
};
