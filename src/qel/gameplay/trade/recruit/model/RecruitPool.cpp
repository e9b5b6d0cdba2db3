#include "qel/gameplay/trade/recruit/model/RecruitPool.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/bag/model/Bag.h"
#include "qel/gameplay/player/develop/model/Player.h"

RecruitPool::RecruitPool(std::string_view id) : _config(ConfigReader::requireRecordById("DrawCard", id)) {}

void RecruitPool::sync(const Value& data) {
  if (data["saleTimes"]) setSaleTimes(data["saleTimes"]["value"].asInt());
  const Value& free = data["freeTimes"];
  setFreeTimes(free["value"].asInt(getFreeTimes()));
  if (free["updateTime"]) setLastFreeTimestamp(free["updateTime"].asInt() * 1000);
}

std::string RecruitPool::getName() const { return Strings::get(_config["DrawCardName"].text()); }
std::string RecruitPool::getRareDesc() const { return Strings::get(_config["DrawCardDesc"].text()); }

const Value& RecruitPool::getNormalReward() const {
  return ConfigReader::getDataByNameIdAndKey("Reward", _config["NormalReward"].text(), "Content");
}

int64_t RecruitPool::getCouponCount() const {
  const BagEntry* entry = getPlayer()->getBag()->getEntryById(getCouponId());
  return entry ? entry->count : 0;
}

const BagEntry* RecruitPool::getFragments() const {
  const Value& target = ConfigReader::getDataByNameIdAndKey("Item", getCouponId(), "TargetId");
  return getPlayer()->getBag()->getEntryById(target["item"].text());
}

DrawStanding RecruitPool::getStanding() const {
  DrawStanding standing = _standing;
  standing.coupons = getCouponCount();
  standing.usesCoupons = _owner->usesCouponsFor(getType());
  return standing;
}

DrawPrice RecruitPool::getRealCostIdAndCount(const DrawPriceOptions& options) const {
  return DrawRules::getPrice(_config, getStanding(), options);
}

Value RecruitPool::getToppedUpCosts(const DrawPriceOptions& options) const {
  return DrawRules::getToppedUpCosts(_config, getStanding(), options);
}

bool RecruitPool::isOnSale(const DrawPriceOptions& options) const {
  const DrawPrice price = getRealCostIdAndCount(options);
  return !price.isFree() && price.costId == getCostId() && price.count < static_cast<double>(getCost());
}
