#pragma once

#include <optional>
#include <string>

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// In money (`payId`), in an item (`itemId`), or none at all.
struct OfferPrice {
  double amount = 0;
  std::string itemId, payId;
};

// What gifts of a gift shop and lucky packs share: a record of their table, a time, and how often he has bought.
class OfferGoods : public Object {
 public:
  // Takes the fields that are present.
  void synchronize(const Value& data);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  int64_t getBuyTimes() const { return _buyTimes; }
  // Server milliseconds.
  std::optional<int64_t> getEndTime() const { return _endTimeMs; }
  bool isOver() const;
  // In its first three days, if its record asks for it.
  bool hasNewMark() const;
  int getOrder() const { return _config["Order"].asInt32(99999); }
  std::string getDesc() const;
  std::string_view getBackground() const { return _config["Background"].text(); }
  // A list of x and y.
  Value getBackgroundOffset() const { return _config["Offset"] ? _config["Offset"] : Value::list({0, 0}); }
  // The former price.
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

// An event that sells such goods.
class OfferEvent : public BaseActivity {
 public:
  using BaseActivity::BaseActivity;
  void synchronize(const Value& data) override;

  const Value& getGiftBagsConfig() const { return getActivityConfig()["TimePurchaseId"]; }
  // As the server sends them.
  const Value& getOpenStatus() const { return _openStatus; }
  const Value& getTodayOpen() const { return _todayOpen; }

 private:
  Value _openStatus, _todayOpen;
};
