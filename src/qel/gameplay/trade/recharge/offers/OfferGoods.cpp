/*
 * Holds what gifts and lucky packs share: the table record, fixed at construction, and the times
 * and purchases that the server updates. Server times are stored in milliseconds but compared in
 * whole seconds.
 */
#include "qel/gameplay/trade/recharge/offers/OfferGoods.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"

// `_id` is declared before `_config`, so it is set when the record is looked up. Swapping the two
// members would break this.
OfferGoods::OfferGoods(std::string_view table, std::string id)
    : _id(std::move(id)), _config(ConfigReader::getRecordById(table, _id)) {}

void OfferGoods::synchronize(const Value& data) {
  _buyTimes = data["buyTimes"].asInt(_buyTimes);
  if (data["startTime"].isNumber()) _startTimeMs = data["startTime"].asInt();
  if (data["endTime"].isNumber()) _endTimeMs = data["endTime"].asInt();
}

// An offer that ends at 10,500 ms isn't over in second 10, but is in second 11.
bool OfferGoods::isOver() const { return _endTimeMs && *_endTimeMs / 1000 < GameServerAgent::remoteTimestamp(); }

bool OfferGoods::hasNewMark() const {
  constexpr int64_t kNewSeconds = 3 * 86400;
  // An offer that started at 1,000,000 ms has the mark up to and including second 260,200, which
  // is 1000 + 259,200.
  return _config["Times"] == 1 && _startTimeMs &&
         GameServerAgent::remoteTimestamp() - *_startTimeMs / 1000 <= kNewSeconds;
}

std::string OfferGoods::getDesc() const { return Strings::get(_config["GiftDesc"].text()); }

OfferPrice OfferGoods::getShowPrice() const {
  // The record's `Pay` decides: if it is set, the item id is left out even if the record also has
  // a cost in items.
  return {.amount = _config["OldPrice"].asNumber(), .itemId = _config["Pay"].isOn() ? "" : getItemPrice().itemId};
}

OfferPrice OfferGoods::getItemPrice() const {
  const Value& cost = _config["Consume"][0];
  return {.amount = cost["amount"].asNumber(), .itemId = cost["id"].asText()};
}

const Value& OfferGoods::getRewardOf(std::string_view column) const {
  return ConfigReader::getDataByNameIdAndKey("Reward", _config[column].text(), "Content");
}

void OfferEvent::synchronize(const Value& data) {
  BaseActivity::synchronize(data);
  if (data["openStatus"]) _openStatus = data["openStatus"];
  if (data["todayOpen"]) _todayOpen = data["todayOpen"];
}
