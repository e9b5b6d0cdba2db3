#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/rules/shop/MintageRules.h"

// A goods of the mint: a record of "MintageMall" or "MintageGoods", and how many of it he has bought.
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
  // For the round in the main mall, for the batch in the random mall.
  int64_t getLimit() const {
    const Value& limit = _config["BuyLimitTimes"];
    return limit.isList() ? MintageRules::getOfBatch(limit, _batch) : limit.asInt();
  }
  bool isSoldOut() const { return MintageRules::isSoldOut(_buyTimes, getLimit()); }

  // In the random mall.
  std::string getCostItem() const { return _config["CostItem"].asText(); }
  int64_t getPrice() const { return _config["Price"].asInt(); }
  // The batch's full price in percent of the price: 200 for half price. 0 when there is nothing to show.
  int64_t getValuePercent() const;

 private:
  Value _config;
  int64_t _buyTimes = 0, _batch = 0;
};
