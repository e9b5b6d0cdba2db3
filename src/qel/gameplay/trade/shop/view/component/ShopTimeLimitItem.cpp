#include "qel/gameplay/trade/shop/view/component/ShopTimeLimitItem.h"

#include <algorithm>

#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/shop/controller/ShopSystem.h"
#include "qel/gameplay/trade/shop/view/component/ShopLook.h"

Ref<Node> ShopTimeLimitItem::createWidgetNode() { return Layouts::load("asset/ui/shopItemTimeLimit.csb"); }

void ShopTimeLimitItem::setInfo(const Ref<ShopGoods>& goods) {
  setGoods(goods);
  const std::string color = goods->getConfig()["Picture"].asText();
  child<Image>("face.card")->setPicture("img_shop_plate_" + color + ".png");
  child<Image>("face.chest")->setPicture("img_shop_chest_" + color + ".png");
  setText("face.txt_name", goods->getName());
  showContents();
  ShopLook::showDiscount(child("face.discount"), *goods);
  ShopLook::showPackPrice(child("face.price"), *goods);
  refreshLimit();
  refreshTimePanel();
}

// The icons take no touches. The whole card is one button, and its popup tells what is in the pack.
void ShopTimeLimitItem::showContents() {
  constexpr float kWidestStep = 82, kIconWidth = 104;
  Node* row = child("face.contents");
  const auto count = static_cast<float>(_goods->getRewards().size());
  const float step = std::min(kWidestStep, row->getWidth() / count);
  float x = (row->getWidth() - step * (count - 1)) / 2;
  for (const Value& reward : _goods->getRewards().items()) {
    const Ref<Node> icon = IconFactory::createRewardIcon(reward);
    icon->setScale((step - 6) / kIconWidth);
    icon->setPosition(std::exchange(x, x + step), row->getHeight() / 2);
    row->addChild(icon);
  }
}

void ShopTimeLimitItem::refreshLimit() {
  setText("face.txt_limit",
          Strings::get("Shop_Pack_Limit", {{"bought", _shopSystem->getTimeLimitShopBuyTimes(getPositionId())},
                                           {"limit", _goods->getBuyTimes()}}));
  const bool isOver = _goods->isOver(ShopSystem::getCurSystemTime());
  const bool isGone = isOver || _shopSystem->isBoughtOut(*_goods);
  child("face")->setGray(isGone);
  child("stamp")->setVisible(isGone);
  setText("stamp.txt", Strings::get(isOver ? "Shop_Over" : "Shop_SoldOut"));
}

void ShopTimeLimitItem::refreshTimePanel() {
  const int64_t seconds = std::max<int64_t>(0, _goods->getEndTime() - ShopSystem::getCurSystemTime());
  setText("face.txt_time", Strings::get("Shop_Pack_EndsIn", {{"time", Countdown::describe(seconds)}}));
}
