#include "qel/gameplay/trade/recharge/view/offers/FlowerCheerRechargeMediator.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/ScrollViews.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"
#include "qel/utils/qelAudio.h"

void FlowerCheerRechargeMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Offer_GiftShop"), whileAlive([this] {
              qelAudio::play("Se_Click_Close_1");
              close();
            }));
  _shop = findShop();
  if (!_shop) return close();
  _gifts = _shop->getGiftList();
  mapEventListener(EVT_ACTIVITY_RESET, &FlowerCheerRechargeMediator::leave);
  drawGifts();
  Countdown::start(child<Text>("main.txt_time"), {.endsAt = _shop->getEndTime() / 1000,
                                                  .format = Strings::get("ActivityCommon_UI01"),
                                                  .onEnd = bind(&FlowerCheerRechargeMediator::leave)});
}

// Returns the last of the running gift shops, or null if there is none or one of them isn't open to the player.
Ref<GiftShop> FlowerCheerRechargeMediator::findShop() const {
  Ref<GiftShop> found;
  for (const Ref<BaseActivity>& event : _activitySystem->getActivitysByType("GIFTSHOP")) {
    if (event->getUI() != "GIFTSHOP_FS" || event->isOver()) continue;
    if (ActivitySystem::getCurSystemTime() < event->getStartTime() / 1000) continue;
    if (!event->isOpen()) return {};
    found = Ref<GiftShop>(dynamic_cast<GiftShop*>(event.get()));
  }
  return found;
}

void FlowerCheerRechargeMediator::drawGifts() {
  auto* list = child<ListView>("main.list");
  Node* panel = child("main.panel");
  list->removeAllItems();
  panel->removeAllChildren();
  list->setVisible(_gifts.size() > 3);
  constexpr float kStep = 240;
  float x = (panel->getWidth() - kStep * static_cast<float>(_gifts.size())) / 2 + 10;
  for (const Ref<GiftShopItem>& gift : _gifts) {
    const Ref<Node> card = makeCard(gift);
    card->setPosition(std::exchange(x, x + kStep), 0);
    list->isVisible() ? list->pushItem(card) : panel->addChild(card);
  }
}

Ref<Node> FlowerCheerRechargeMediator::makeCard(const Ref<GiftShopItem>& gift) {
  const Ref<Node> card = ui::copyOf(child("clone_card"), gift->getId());
  card->setText("txt_name", Strings::get(gift->getGiftName()));
  Value others = gift->getReward();
  ui::showReward(*this, card->child("first"), others[0], 0.85f);
  others.eraseAt(0);
  fillRewardRow(*this, card->child("others"), others);
  card->child("discount")->setVisible(gift->getDiscount() > 0);
  card->setText("discount.txt", std::to_string(gift->getDiscount()) + "%");
  card->child("new")->setVisible(gift->hasNewMark());
  if (const auto times = gift->getTimes())
    card->setText("txt_limit", Strings::get("Flower101_NewUI07", {{"recent", times->left}, {"total", times->limit}}));

  const OfferPrice price = gift->getRealPrice();
  auto* button = card->child<Button>("btn");
  button->setTitleText(price.amount == 0      ? Strings::get("MYTH_BOX_COST_FREE")
                       : price.itemId.empty() ? PayOffSystem::formatPrice(price.amount)
                                              : Value(price.amount).asText());
  if (price.amount > 0 && !price.itemId.empty())
    button->child("coin")->addChild(IconFactory::createSimplePic(price.itemId, 34));
  RechargeLook::onTap(
      *this, button, [this, gift] { buy(*gift); }, "Se_Click_Common_2");
  button->setVisible(!gift->isSold());
  card->child("sold_out")->setVisible(gift->isSold());
  return card;
}

void FlowerCheerRechargeMediator::buy(const GiftShopItem& gift) {
  const Value params = Value::map({{"amount", 1}, {"doActivityType", 101}, {"giftId", gift.getId()}});
  const OfferPrice price = gift.getRealPrice();
  if (!price.payId.empty())
    return _activitySystem->requestActivityPayOff(_shop->getId(), params, onSuccess([this] { drawGifts(); }));
  if (price.itemId.empty() ||
      !_bagSystem->checkCostEnough(price.itemId, static_cast<int64_t>(price.amount), Shortage::kSource))
    return;
  _activitySystem->requestDoActivity(*_shop, params, onSuccess([this](const Value& data) {
    drawGifts();
    RechargeLook::showRewards(*this, data["rewards"]);
  }));
}
