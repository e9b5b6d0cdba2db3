/*
 * Lets the player choose how many of one present to buy and pays for them in diamonds. The amount
 * widget drives the cost line through its change callback, and the click handler computes the
 * costs again with the same function, so the price shown and the price checked agree.
 */
#include "qel/gameplay/contests/pageant/view/popups/BeautyPageantBuyPresentMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/widgets/AmountWidget.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/contests/pageant/controller/BeautyPageantSystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"

void BeautyPageantBuyPresentMediator::enterWithData(const Value& data) {
  constexpr int64_t kMostAtOnce = 99;
  QelPopupViewMediator::enterWithData(data);
  // Must be set before the widgets are bound, because getCosts() looks up the price by this id.
  _itemId = data["itemId"].asText();
  bindFrame(Strings::get(ConfigReader::getRecordById("Item", _itemId)["Name"].text()));
  ui::showReward(*this, child("main.icon"), Value::map({{"code", _itemId}}));
  auto* cost = bindWidget<CostLineWidget>("main.cost", {.style = {.ground = Ground::kLight}});
  // The callback works with the count it is handed, because `_amount` isn't assigned until
  // bindWidget() returns.
  _amount = bindWidget<AmountWidget>("main.amount", {.most = kMostAtOnce, .onChange = [this, cost](int64_t count) {
                                                       cost->setCosts(getCosts(count));
                                                     }});
  bindWidget<TwoLevelMainButton>("main.btn_buy", {.text = Strings::get("Flower101_Btn_Buy"),
                                                  .onClick = bind(&BeautyPageantBuyPresentMediator::onClickBuy)});
}

// Multiplies the price of a single present: at a price of 20, a count of 3 costs 60 diamonds.
Value BeautyPageantBuyPresentMediator::getCosts(int64_t count) const {
  const int64_t price = ConfigReader::getRecordById("FlowerPresent", _itemId)["Price"].asInt();
  return makeCost("IR_Diamond", price * count);
}

void BeautyPageantBuyPresentMediator::onClickBuy() {
  // With too few diamonds the popup stays open and no request is sent.
  if (!_bagSystem->checkCostsEnough(getCosts(_amount->getAmount()), Shortage::kSource)) return;
  _system->requestBuyPresents(_itemId, _amount->getAmount(), whileAlive([this](const Value& data) {
                                _developSystem->showRewards(data["rewards"]);
                                close();
                              }));
}
