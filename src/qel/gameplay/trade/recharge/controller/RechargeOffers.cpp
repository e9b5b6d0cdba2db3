/*
 * Builds the list of banners anew at each call from the current state of the first gifts, the
 * payment events, the valued members and the guide, so there is no stored list to keep up to date.
 * The order in which offers are pushed is the order of the result. The tab's red point is derived
 * from the same list, so an offer that isn't listed can't light it.
 */
#include "qel/gameplay/trade/recharge/controller/RechargeOffers.h"

#include <algorithm>

#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/trade/recharge/controller/FirstRechargeGifts.h"
#include "qel/gameplay/trade/recharge/offers/TimeLimitGift.h"
#include "qel/gameplay/trade/recharge/service/RechargeService.h"
#include "qel/gameplay/trade/recharge/valuedMember/ValuedMemberSystem.h"
#include "vosk/Injector.h"

namespace {

// Returns the end that the event's banner counts down to, in seconds: the event's own, or an earlier one of a
// time-limited gift that can still be bought. 0 for lucky packs, since each pack has times of its own.
int64_t getOfferEnd(const BaseActivity& event) {
  if (event.getType() == "LUCKYPACK") return 0;
  int64_t endMs = event.getEndTime();
  // With an event that ends at 9,000,000 ms, a sold-out gift that ends at 5,000,000 and another
  // that ends at 7,000,500, the result is 7000: the sold-out gift is passed over, and the division
  // drops the rest.
  if (const auto* limited = dynamic_cast<const TimePurchaseActivity*>(&event))
    for (const Ref<TimeLimitGift>& gift : limited->getGiftList())
      if (!gift->getSoldOutSta()) endMs = std::min(endMs, gift->getFinishTs());
  return endMs / 1000;
}

}  // namespace

std::vector<RechargeOffers::Offer> RechargeOffers::getOffers() const {
  using enum FirstRechargeCategory;
  std::vector<Offer> offers;
  // One taken gift isn't enough: the banner stays until both have been taken.
  const bool isFirstDone = _firstGifts->getFirstRechargeReachState(kFirst) == FirstRechargeRewardState::kHasGot &&
                           _firstGifts->getFirstRechargeReachState(kOneHundred) == FirstRechargeRewardState::kHasGot;
  if (!isFirstDone && getInjector()->getInstance<SystemKeeper>()->isUnlock("FirstCharge"))
    offers.push_back({"First", 0, _firstGifts->hasGift(kFirst) || _firstGifts->hasGift(kOneHundred)});

  for (const char* type : {"DAILYFIRSTCHARGE", "GIFTSHOP", "TimePurchase", "LUCKYPACK"}) {
    const BaseActivity* event = getInjector()->getInstance<ActivitySystem>()->getActivityByType(type);
    // The cast of a null event gives null, so it can come before the null check. For events of
    // other types it gives null too, so they are listed without a look at what is sold out.
    const auto* limited = dynamic_cast<const TimePurchaseActivity*>(event);
    if (event && !(limited && limited->getSoldOutSta()))
      offers.push_back({type, getOfferEnd(*event), event->hasRedPoint()});
  }
  const Ref<ValuedMemberSystem> valued = getInjector()->getInstance<ValuedMemberSystem>();
  if (valued->isUnlocked()) offers.push_back({"Valued", 0, valued->hasRedPoint()});
  if (_guide.canShowEntrance()) offers.push_back({"Guide"});
  return offers;
}

bool RechargeOffers::hasRedPoint() const { return std::ranges::any_of(getOffers(), &Offer::hasRedPoint); }

void RechargeOffers::requestGuideSeen(const std::string& id, Callback<void()> callback) {
  _service->requestGuideSeen(Value::map({{"id", id}}), onSuccess(callback));
}
