/*
 * Holds what the diamond-selling popups share: working out an offer, drawing it and deciding
 * whether it can be bought. A subclass supplies getOffer(), usually through makeOffer(), and
 * redraws in updateBuyTimes(), which calls showOffer(). The offer isn't stored but computed
 * whenever it is needed. When a purchase isn't possible, canBuy() opens a confirm popup whose
 * answer may lead to the recharge screen.
 */
#include "qel/gameplay/campaign/stage/adventure/popups/AdventurePurchaseMediator.h"

#include <algorithm>

#include "engine/nodes/Text.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/bag/BagEvents.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/shared/popups/AdventureConfirmPopupMediator.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

void AdventurePurchaseMediator::onRegister() {
  QelPopupViewMediator::onRegister();
  // updateBuyTimes() is virtual, so both events reach the subclass's version. Purchases, diamonds
  // or VIP level may have changed by then.
  for (const EventType event : {EVT_REFRESHBYGOLDORDIMOND_SUCC, EVT_PLAYER_SYNCHRONIZED})
    mapEventListener(event, &AdventurePurchaseMediator::updateBuyTimes);
  // The icon is added here and not in showOffer(), which runs on every refresh and would stack up
  // copies.
  Node* place = child("main.Panel_cost.panel_icon");
  const Ref<Node> diamond = IconFactory::createPic(Value::map({{"id", CurrencyIdKind::kDiamond}}));
  diamond->setScale(0.8f);
  diamond->setPosition(place->getWidth() / 2, place->getHeight() / 2);
  place->addChild(diamond);
}

AdventurePurchaseMediator::Offer AdventurePurchaseMediator::makeOffer(std::string_view recordId,
                                                                      std::string_view priceList, int64_t totalTimes,
                                                                      int64_t topTimes) const {
  const int64_t used = _bagSystem->getBag()->getTimeRecordById(recordId);
  const Value& prices = ConfigReader::getConfigValue(priceList);
  // The price rises with the purchases already made and stays at the last entry. With prices [0,
  // 50, 100], the first purchase costs 0, the third 100, and so does the sixth, as min(5, 2) is 2.
  // The list must not be empty.
  return {used, totalTimes, topTimes, prices[std::min<int64_t>(used, std::ssize(prices) - 1)].asInt()};
}

void AdventurePurchaseMediator::showOffer(std::string_view timesPath) {
  constexpr Color kShort{255, 0, 0}, kPlain{35, 46, 63};
  const Offer offer = getOffer();
  auto* times = child<Text>(timesPath);
  times->setString(Strings::get("Tapgold_Tips07", {{"factor1", offer.usedTimes}, {"factor2", offer.totalTimes}}));
  times->setTextColor(offer.isUsedUp() ? kShort : kPlain);
  auto* cost = child<Text>("main.Panel_cost.Text_cost");
  cost->setString(offer.cost > 0 ? std::to_string(offer.cost) : Strings::get("MYTH_BOX_COST_FREE"));
  cost->setTextColor(_bagSystem->checkCostEnough(CurrencyIdKind::kDiamond, offer.cost) ? kPlain : kShort);
  // The new texts may differ in width, so the row is laid out after both are set.
  GameStyle::autoArrangeWidgetsHorizontally(child("main.Panel_cost"), 10);
  GameStyle::autoCenteredHorizontally(child("main.Panel_cost"));
}

bool AdventurePurchaseMediator::canBuy() {
  const Offer offer = getOffer();
  if (!offer.isUsedUp() && _bagSystem->checkCostEnough(CurrencyIdKind::kDiamond, offer.cost)) return true;
  // This popup may be gone when the player answers. If it isn't, it closes, or it would lie over the recharge screen.
  const auto goToRecharge =
      _systemKeeper->whileAlive([&keeper = *_systemKeeper, giveWay = whileAlive([this] { close(); })]() mutable {
        // If recharging is locked, the player gets the reason as a tip and this popup stays open.
        const SystemKeeper::Unlock unlock = keeper.isUnlock("Charge_System");
        if (!unlock) return void(keeper.dispatch(ShowTipEvent(unlock.tip)));
        giveWay();
        keeper.dispatch(ViewEvent(EVT_PUSH_VIEW, "rechargeMainView"));
      });
  // A used-up limit takes precedence over a lack of diamonds in the choice of the question.
  dispatch(PopupEvent(
      "AdventureConfirmView",
      AdventureConfirmPopupMediator::ask(offer.isUsedUp() ? "Adventure_Tips1" : "Adventure_Tips7", goToRecharge)));
  return false;
}

void AdventurePurchaseMediator::onClickClose() {
  qelAudio::play("Se_Click_Common_1");
  close();
}
