#include "qel/gameplay/trade/shop/view/component/ShopLook.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Text.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/gameplay/trade/shop/model/ShopGoods.h"

namespace {

constexpr Color kPriceColor = Color::hex(0xffffff), kShortPriceColor = Color::hex(0xff6a5e);
constexpr float kPriceGap = 5;
constexpr int kAppearTag = 22001;

void showPriceText(Node* price, std::string_view itemId, std::string_view text, bool isShort) {
  Node* icon = price->child("icon");
  icon->setVisible(!itemId.empty());
  if (!itemId.empty() && icon->getUserValue("item").text() != itemId) {
    icon->setUserValue("item", itemId);
    icon->removeAllChildren();
    GameStyle::addToWithAnchorPoint(icon, IconFactory::createSimplePic(itemId, icon->getWidth()), 0.5f, 0.5f);
  }
  auto* label = price->child<Text>("txt");
  label->setString(text);
  label->setTextColor(isShort ? kShortPriceColor : kPriceColor);
  GameStyle::autoShrinkContainerByWidth(price, kPriceGap);
}

}  // namespace

void ShopLook::showIcon(Node* place, const Value& reward, float scale) {
  ui::putInto(place, IconFactory::createRewardIcon(reward), scale);
}

void ShopLook::showPrice(Node* price, std::string_view itemId, int64_t amount, bool isShort) {
  if (amount == 0) return showPriceText(price, "", Strings::get("Cost_Free"), false);
  showPriceText(price, itemId, std::to_string(amount), isShort);
}

void ShopLook::showMoneyPrice(Node* price, std::string_view payId) {
  showPriceText(price, "", PayOffSystem::describePrice(payId), false);
}

void ShopLook::showPackPrice(Node* price, const ShopGoods& goods) {
  if (!goods.getPayId().empty()) return showMoneyPrice(price, goods.getPayId());
  showPrice(price, goods.getCostType(), goods.getPrice());
}

void ShopLook::showDiscount(Node* badge, const ShopGoods& goods) {
  badge->setVisible(goods.getPercentOff() > 0);
  badge->setText("txt", Strings::get("Shop_PercentOff", {{"num", goods.getPercentOff()}}));
}

void ShopLook::runAppearAction(const std::vector<Node*>& nodes) {
  constexpr float kFade = 0.13f, kStep = 0.08f;
  float wait = 0;
  for (Node* node : nodes) {
    node->stopActionByTag(kAppearTag);
    node->setOpacity(0);
    node->runAction(act::sequence({act::delay(wait), act::fadeIn(kFade)})->tagWith(kAppearTag));
    wait += kStep;
  }
}
