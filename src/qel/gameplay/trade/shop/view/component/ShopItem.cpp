#include "qel/gameplay/trade/shop/view/component/ShopItem.h"

#include <algorithm>

#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/PlayerFacts.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "qel/gameplay/trade/shop/view/ShopMainMediator.h"
#include "qel/gameplay/trade/shop/view/component/ShopLook.h"

namespace {

constexpr float kTurnSeconds = 0.16f;

}  // namespace

Ref<Node> ShopItem::createWidgetNode() { return Layouts::load("asset/ui/shopItem.csb"); }

void ShopItem::userInject() { mapEventListener(EVT_PLAYER_SYNCHRONIZED, &ShopItem::refreshPrice); }

ShopMainMediator* ShopItem::getScreen() const { return static_cast<ShopMainMediator*>(getMediator()); }

void ShopItem::refreshInfo(const Ref<ShopGoods>& goods, bool isBought) {
  setGoods(goods);
  _edition = goods->getEdition();
  ShopLook::showIcon(child("face.icon"), goods->getRewardInfo(), 0.86f);
  setText("face.txt_name", goods->getName());
  ShopLook::showDiscount(child("face.discount"), *goods);
  refreshPrice();
  refreshIcon();
  refreshTimePanel();
  if (!isBought) return refreshSaleStatus();
  getScreen()->showCurrencyAnim(*goods, whileAlive([this] { refreshSaleStatus(true); }));
}

// If the goods were replaced since the cell was drawn, it keeps the old price until it is drawn anew.
void ShopItem::refreshPrice() {
  if (!_goods || _goods->getEdition() != _edition) return;
  const bool isShort = _bagSystem->getItemCount(_goods->getCostType()) < _goods->getPrice();
  ShopLook::showPrice(child("face.price"), _goods->getCostType(), _goods->getPrice(), isShort);
}

void ShopItem::refreshIcon() {
  const std::string lock = _shopSystem->describeLock(*_goods);
  child("face.lock")->setVisible(!lock.empty());
  setText("face.lock.txt", lock);
  child("face.txt_stock")->setVisible(lock.empty() && !_goods->hasOwnTime());
  child("face.restock")->setVisible(lock.empty() && _goods->hasOwnTime());
  child("face.green_point")
      ->setVisible(lock.empty() && _goods->getStock() > 0 && _shopSystem->goodsHasGreenPoint(*_goods));
}

void ShopItem::refreshSaleStatus(bool isBought) {
  const bool isSoldOut = _goods->getStock() <= 0;
  const std::string left = Strings::get("Shop_Left", {{"num", _goods->getStock()}});
  setText("face.txt_stock", left);
  setText("face.restock.txt_stock", left);
  child("face.icon")->setGray(isSoldOut);
  child("face.price")->setGray(isSoldOut);
  Node* stamp = child("face.sold_out");
  if (isBought && isSoldOut && !stamp->isVisible()) {
    stamp->setScale(1.8f);
    stamp->runAction(act::easeIn(act::scaleTo(0.12f, 1), 2));
  }
  stamp->setVisible(isSoldOut);
  if (isBought) getScreen()->clearCurBuyItem(*_goods);
}

int64_t ShopItem::refreshTimePanel() {
  if (!_goods->hasOwnTime()) return -1;
  if (_goods->getEdition() != _edition) refreshInfo(_goods);
  const int64_t seconds = std::max<int64_t>(0, _goods->getUpdateTime() - ShopSystem::getCurSystemTime());
  setText("face.restock.txt_time", Countdown::describe(seconds));
  return seconds;
}

void ShopItem::runRefreshAnim(Callback<void()> onEnd) {
  child("face")->runAction(act::sequence({act::scaleTo(kTurnSeconds, 0, 1), act::call(std::move(onEnd))}));
}

void ShopItem::turnBack() { child("face")->runAction(act::scaleTo(kTurnSeconds, 1)); }
