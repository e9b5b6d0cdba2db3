/*
 * Follows each round of a lucky pack from its opening to the display of its winner. The server
 * sends times, luck and the result, and the states are worked out from these and the clock at each
 * call. A round is known by its open time: when that changes, the pack's object is replaced. The
 * list then sorts the packs by their state.
 */
#include "qel/gameplay/trade/recharge/offers/OneYuanTreasureGift.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/base/text/Strings.h"

namespace {

// Returns the time in milliseconds, but rounded down to whole seconds: the states of packs change by the second.
int64_t packClockMs() { return GameServerAgent::remoteTimestamp() * 1000; }

}  // namespace

void OneYuanTreasureItem::synchronize(const Value& data) {
  OfferGoods::synchronize(data);
  // A field that is missing or isn't a number keeps its value, so the server can send just what
  // has changed, such as the luck.
  auto take = [&data](const char* key, int64_t& field) {
    if (data[key].isNumber()) field = data[key].asInt();
  };
  take("openTime", _openTime);
  take("stopBuyTime", _stopBuyTime);
  take("lotteryTime", _lotteryTime);
  take("curLuckyValue", _curLuckyValue);
  take("upperLimit", _upperLimit);
  take("myLucyValue", _myLucyValue);
  if (data["lottery"].isOn()) _isLottery = true;
  if (data["winnerPlayer"].isMap()) _winnerPlayer = data["winnerPlayer"];
}

bool OneYuanTreasureItem::isWaitOpen() const { return packClockMs() < _openTime; }

bool OneYuanTreasureItem::isInProgress() const {
  // A full pack leaves the sale before its stop time: with 100 of 100 luck it is at once waiting
  // for the draw.
  return _openTime < packClockMs() && packClockMs() < _stopBuyTime && _curLuckyValue < _upperLimit;
}

bool OneYuanTreasureItem::isWaitOpenPrize() const {
  return packClockMs() < _lotteryTime && (_stopBuyTime < packClockMs() || _curLuckyValue >= _upperLimit);
}

int64_t OneYuanTreasureItem::getShowMsLeft() const {
  // The setting is in seconds, one day by default. With a draw at 1,000,000 ms, the winner is then
  // shown until 87,400,000 ms. The result is negative once that has passed.
  return _lotteryTime + ConfigReader::getConfigValue("LuckyOne_ShowPack_CountDown").asInt(86400) * 1000 - packClockMs();
}

std::string OneYuanTreasureItem::getName() const { return Strings::get(getGiftName()); }

std::string OneYuanTreasureItem::getLuckyValue() const {
  return Strings::get(_config["TotalLuck"].text(), {{"luck", _curLuckyValue}, {"limit", _upperLimit}});
}

std::vector<OneYuanTreasureItem::PayOption> OneYuanTreasureItem::getPayOption() const {
  std::vector<PayOption> options;
  for (const auto& [payId, option] : _config["PayOption"].entries())
    options.push_back({payId, option["luck"].asInt(), option["Reward"]});
  // An option without a price counts as infinitely dear, which puts it last. Options of equal
  // price keep the order of the record.
  std::ranges::stable_sort(
      options, {}, [this](const PayOption& option) { return getRealPriceByPayId(option.payId).value_or(HUGE_VAL); });
  return options;
}

std::optional<double> OneYuanTreasureItem::getRealPriceByPayId(std::string_view payId) const {
  if (payId.empty()) return getItemPrice().amount;
  const Value& price = ConfigReader::getDataByNameIdAndKey("Pay", payId, "Price");
  return price ? std::optional(price.asNumber()) : std::nullopt;
}

OfferPrice OneYuanTreasureItem::getRealPrice() const {
  const std::vector<PayOption> options = getPayOption();
  if (options.empty()) return getItemPrice();
  // The options are sorted, so the first is the cheapest. The amount is 0 only if that price is 0
  // or no option has one.
  return {.amount = getRealPriceByPayId(options.front().payId).value_or(0), .payId = options.front().payId};
}

void OneYuanTreasureGift::synchronize(const Value& data) {
  OfferEvent::synchronize(data);
  for (const Value::Entry& entry : data["packs"].entries()) {
    const Value& told = entry.value;
    const std::string id = told["packId"].asText();
    if (!ConfigReader::getRecordById("LuckyPack", id)) continue;
    // A new open time means a new round. The old object must go before the lookup below, or its
    // luck, purchases and winner would carry over. If the data have no open time, the pack's own
    // is the default, so nothing is erased.
    std::erase_if(_packs, [&](const auto& pack) {
      return pack->getId() == id && told["openTime"].asInt(pack->getOpenTime()) != pack->getOpenTime();
    });
    if (!getGiftDataById(id)) _packs.push_back(make<OneYuanTreasureItem>(id));
    // The pack exists by now, either kept or just made, so the lookup can't give null.
    getGiftDataById(id)->synchronize(told);
  }
}

std::vector<Ref<OneYuanTreasureItem>> OneYuanTreasureGift::getGiftList() const {
  std::vector<Ref<OneYuanTreasureItem>> packs = _packs;
  std::erase_if(packs, [](const auto& pack) { return pack->isOver(); });
  std::ranges::stable_sort(packs, {}, [](const auto& pack) {
    // Each state is negated because false sorts first. A pack that is in none of the states comes
    // last, and `getOrder` decides between packs of the same state.
    return std::tuple(!pack->isWaitOpenPrize(), !pack->isOpenAndLessTime(), !pack->isInProgress(), !pack->isWaitOpen(),
                      pack->getOrder());
  });
  return packs;
}

OneYuanTreasureItem* OneYuanTreasureGift::getGiftDataById(std::string_view packId) const {
  // Ids are unique in `_packs`, as a pack is added only when none with its id is left. A pack
  // whose time is over is still found.
  const auto found = std::ranges::find_if(_packs, [packId](const auto& pack) { return pack->getId() == packId; });
  return found == _packs.end() ? nullptr : found->get();
}

int64_t OneYuanTreasureGift::getBuyTimesById(std::string_view packId) const {
  const OneYuanTreasureItem* pack = getGiftDataById(packId);
  // An unknown pack counts as never bought.
  return pack ? pack->getBuyTimes() : 0;
}
