#pragma once

#include <optional>
#include <string>

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// A price in money (`payId`) or in an item (`itemId`). If both are "", there is no price, except in `getShowPrice`.
struct OfferPrice {
  double amount = 0;
  std::string itemId, payId;
};

// Base of the gifts of a gift shop and of lucky packs: a record of a table, the time of the offer, and how often the
// player has bought it.
class OfferGoods : public Object {
 public:
  // Takes the fields that are there. The others keep their values.
  void synchronize(const Value& data);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  int64_t getBuyTimes() const { return _buyTimes; }
  // When the offer ends, in milliseconds of server time; `std::nullopt` if it has no end.
  std::optional<int64_t> getEndTime() const { return _endTimeMs; }
  bool isOver() const;
  // True in the first three days of the offer, if its record asks for a mark.
  bool hasNewMark() const;
  int getOrder() const { return _config["Order"].asInt32(99999); }
  std::string getDesc() const;
  std::string_view getBackground() const { return _config["Background"].text(); }
  // Returns [x, y].
  Value getBackgroundOffset() const { return _config["Offset"] ? _config["Offset"] : Value::list({0, 0}); }
  // Returns the price before the discount. Of a price in money it gives only the amount: both ids are "".
  OfferPrice getShowPrice() const;

 protected:
  OfferGoods(std::string_view table, std::string id);
  OfferPrice getItemPrice() const;
  const Value& getRewardOf(std::string_view column) const;

  const std::string _id;
  const Value _config;

 private:
  int64_t _buyTimes = 0;
  std::optional<int64_t> _startTimeMs, _endTimeMs;
};

// Base of the events that sell `OfferGoods`: gift shops and lucky packs.
class OfferEvent : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  const Value& getGiftBagsConfig() const { return getActivityConfig()["TimePurchaseId"]; }
  const Value& getOpenStatus() const { return _openStatus; }
  const Value& getTodayOpen() const { return _todayOpen; }

 private:
  Value _openStatus, _todayOpen;
};
