#include "qel/gameplay/trade/shop/view/popups/ShopTimeLimitBuyMediator.h"

#include "engine/nodes/Text.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "qel/gameplay/trade/shop/view/component/ShopLook.h"
#include "qel/utils/qelAudio.h"

void ShopTimeLimitBuyMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _goods = Ref<ShopGoods>(data.asObject<ShopGoods>());
  if (!_goods) return close();
  _edition = _goods->getEdition();
  mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ShopTimeLimitBuyMediator::closeIfChanged);
  bindFrame(_goods->getName());
  fillRewardRow(*this, child("main.contents"), _goods->getRewards());
  setText("main.txt_limit",
          Strings::get("Shop_Pack_Limit", {{"bought", _shopSystem->getTimeLimitShopBuyTimes(_goods->getPositionId())},
                                           {"limit", _goods->getBuyTimes()}}));
  Countdown::start(child<Text>("main.txt_time"), {.endsAt = _goods->getEndTime(),
                                                  .format = Strings::get("Shop_Pack_EndsIn"),
                                                  .onEnd = whileAlive([this] { close(); })});
  ShopLook::showPackPrice(child("main.price"), *_goods);
  bindWidget<TwoLevelMainButton>("main.btn_buy", {.text = Strings::get("SHOP_Text_13"),
                                                  .onClick = bind(&ShopTimeLimitBuyMediator::onClickBuy),
                                                  .mustBeMeant = true});
}

void ShopTimeLimitBuyMediator::closeIfChanged() {
  if (_goods->getEdition() != _edition) close();
}

void ShopTimeLimitBuyMediator::onClickBuy() {
  qelAudio::play("Se_Click_Common_1");
  if (isClosing()) return;
  if (!_goods->getPayId().empty()) {
    _shopSystem->requestMoneyBuy(_goods->getShopId(), _goods->getPositionId(), 1, _goods);
    return close();
  }
  if (!_developSystem->getBagSystem()->checkCostEnough(_goods->getCostType(), _goods->getPrice(), Shortage::kSource))
    return;
  _shopSystem->requestBuy(_goods->getShopId(), _goods->getPositionId(), 1, _goods,
                          whileAlive([this](const Value& rewards) {
                            _developSystem->showRewards(rewards);
                            close();
                          }));
}
