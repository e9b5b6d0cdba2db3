#include "qel/gameplay/trade/shop/view/popups/ShopBuyMediator.h"

#include "engine/stage/Aim.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "qel/gameplay/trade/shop/skin/SkinOffer.h"

void ShopBuyMediator::enterWithData(const Value& data) {
  BaseShopBuyMediator::enterWithData(data);
  _goods = Ref<ShopGoods>(data.asObject<ShopGoods>());
  if (!_goods) return close();
  _edition = _goods->getEdition();
  setUi(_goods->getRewardInfo(), _goods->getCostType(), _goods->getPrice());
  if (const SkinOffer skin(*this, *_goods); skin.isSkin())
    setText("main.desc.page.txt",
            skin.getDesc() + "\n\n" + Strings::get("Shop_Skin_Bonus", {{"bonus", skin.describeBonus()}}));
}

int64_t ShopBuyMediator::getMost() const { return SkinOffer(*this, *_goods).isOwned() ? 0 : _goods->getStock(); }

void ShopBuyMediator::refreshView() {
  if (_goods->getEdition() != _edition) return close();
  BaseShopBuyMediator::refreshView();
  const bool isSoldOut = getMost() <= 0;
  setText("main.txt_stock", Strings::get("Shop_Left", {{"num", getMost()}}));
  child("main.sold_out")->setVisible(isSoldOut);
  child("main.btn_buy")->setVisible(!isSoldOut);
}

void ShopBuyMediator::buy() {
  if (!checkTotal(Shortage::kSource)) return;
  _shopSystem->requestBuy(_goods->getShopId(), _goods->getPositionId(), getCount(), _goods,
                          whileAlive([this](const Value&) {
                            Aim::endRow();
                            // A double click mustn't reach the goods behind this popup. After a skin, another popup
                            // covers them.
                            if (!SkinOffer(*this, *_goods).isSkin()) Aim::closeRow();
                            close();
                          }));
}
