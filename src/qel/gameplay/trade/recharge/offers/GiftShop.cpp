/*
 * Joins the gifts of the table with the purchases and times that the server sends, and derives
 * limits, prices and order from both. `synchronize` creates a gift when its id first comes and
 * updates the same object afterwards. Lookups by id also find gifts whose time is over, while the
 * list and the red point leave them out.
 */
#include "qel/gameplay/trade/recharge/offers/GiftShop.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"

// The base is built before the member, so `getId()` is already set here. The gift's id is itself
// the key of the stored time.
GiftShopItem::GiftShopItem(std::string id)
    : OfferGoods("GiftShop", std::move(id)), _hideRedPointTime(UserDefaults::getInt(getId())) {}

std::string GiftShopItem::getName() const { return Strings::get(getGiftName()); }
std::string GiftShopItem::getPopupName() const { return Strings::get(_config["GiftPopupName"].text()); }

int64_t GiftShopItem::getLimitTimes() const {
  const Value& rule = ConfigReader::getDataByNameIdAndKey("Reset", _config["Reset"].text(), "ResetSystem");
  // `setValue` is the limit only if the rule has no `initial`.
  return rule["initial"].asInt(rule["setValue"].asInt());
}

std::optional<GiftShopItem::Times> GiftShopItem::getTimes() const {
  if (getLimitTimes() == -1) return {};
  // With a limit of 5 and 2 purchases this gives 3 left of 5.
  return Times{getLimitTimes() - getBuyTimes(), getLimitTimes()};
}

OfferPrice GiftShopItem::getRealPrice() const {
  const std::string payId = _config["Pay"].asText();
  // A price in money goes before one in items. If the local price isn't known, the result has
  // neither id, which means no price, not free.
  if (payId.empty()) return getItemPrice();
  const std::optional<double> price = PayOffSystem::getLocalPrice(payId);
  return price ? OfferPrice{.amount = *price, .payId = payId} : OfferPrice();
}

void GiftShop::synchronize(const Value& data) {
  OfferEvent::synchronize(data);
  for (const auto& [id, told] : data["pGiftdata"].entries()) {
    // Ids without a record are skipped. The lookup after the next line can't give null, since a
    // missing gift has just been added.
    if (!ConfigReader::getRecordById("GiftShop", id)) continue;
    if (!getGiftDataById(id)) _gifts.push_back(make<GiftShopItem>(id));
    getGiftDataById(id)->synchronize(told);
  }
}

std::vector<Ref<GiftShopItem>> GiftShop::getGiftList(bool notbuySort) const {
  std::vector<Ref<GiftShopItem>> gifts = _gifts;
  std::erase_if(gifts, [](const auto& gift) { return gift->isOver(); });
  // False sorts before true, so unsold gifts come first and each group is sorted by order. With
  // `notbuySort` the first part is false for all gifts, and only the order counts.
  std::ranges::stable_sort(
      gifts, {}, [notbuySort](const auto& gift) { return std::pair(!notbuySort && gift->isSold(), gift->getOrder()); });
  return gifts;
}

GiftShopItem* GiftShop::getGiftDataById(std::string_view giftId) const {
  const auto found = std::ranges::find_if(_gifts, [giftId](const auto& gift) { return gift->getId() == giftId; });
  return found == _gifts.end() ? nullptr : found->get();
}

int64_t GiftShop::getBuyTimesById(std::string_view giftId) const {
  const GiftShopItem* gift = getGiftDataById(giftId);
  return gift ? gift->getBuyTimes() : 0;
}

bool GiftShop::hasRedPoint() const {
  return std::ranges::any_of(getGiftList(), [](const auto& gift) {
    const OfferPrice price = gift->getRealPrice();
    // The item id tells a free gift from one without a known price: both have the amount 0.
    return !gift->isSold() && !price.itemId.empty() && price.amount == 0;
  });
}
