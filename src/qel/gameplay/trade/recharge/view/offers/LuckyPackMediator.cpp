#include "qel/gameplay/trade/recharge/view/offers/LuckyPackMediator.h"

#include "engine/nodes/Text.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/icons/IconWidget.h"
#include "qel/assets/rows/Countdown.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"

void LuckyPackMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  bindFrame(Strings::get("Offer_Lucky"));
  _event = Ref<OneYuanTreasureGift>(_activitySystem->getActivityByType<OneYuanTreasureGift>("LUCKYPACK"));
  if (!_event) return close();
  _event->whenClosed(whileAlive([this] { close(); }));
  drawPacks();
  askForPacks();
}

void LuckyPackMediator::askForPacks() {
  _activitySystem->requestActicityById(_event->getId(), onSuccess([this] { drawPacks(); }), false);
}

void LuckyPackMediator::drawPacks() {
  Node* cards = child("main.cards");
  cards->removeAllChildren();
  float x = 0;
  for (const Ref<OneYuanTreasureItem>& pack : _event->getGiftList()) {
    const Ref<Node> card = ui::copyOf(child("clone_card"), pack->getId());
    card->setPosition(std::exchange(x, x + card->getWidth() + 6), 0);
    cards->addChild(card);
    card->setText("txt_name", pack->getName());
    ui::showReward(*this, card->child("prize"), pack->getReward()[0], 0.85f);
    const float share =
        static_cast<float>(pack->getCurLuckyValue()) / static_cast<float>(std::max<int64_t>(pack->getUpperLimit(), 1));
    card->child("luck")->setScale(1, share);
    card->setText("txt_luck", pack->getLuckyValue());
    card->setText("txt_own", Strings::get("Lucky_Own", {{"luck", pack->getMyLucyValue()}}));
    showState(card.get(), *pack);
  }
}

void LuckyPackMediator::showState(Node* card, const OneYuanTreasureItem& pack) {
  // The countdown ends a second late, so that the pack's next state has begun by then.
  auto countTo = [&](int64_t timeMs, const char* key) {
    Countdown::start(
        card->child<Text>("txt_time"),
        {.endsAt = timeMs / 1000 + 1, .format = Strings::get(key), .onEnd = bind(&LuckyPackMediator::askForPacks)});
  };
  if (pack.isOpened()) {
    const Value& winner = pack.getWinnerPlayer();
    countTo(pack.getEndTime().value_or(0), "Lucky_OnShow");
    card->setText("txt_note", Strings::get("Lucky_Winner", {{"name", winner["nickname"]}}));
    if (const auto head = IconFactory::createPlayerIcon(Value::map({{"id", winner["headImg"]}})))
      card->child("winner")->addChild(head);
  } else if (pack.isInProgress()) {
    countTo(pack.getStopBuyTime(), "Recharge_EndsIn");
    showOptions(card, pack);
  } else {
    const bool isAhead = ActivitySystem::getCurSystemTime() * 1000 <= pack.getOpenTime();
    countTo(isAhead ? pack.getOpenTime() : pack.getLotteryTime(), isAhead ? "Lucky_OpensIn" : "Lucky_DrawIn");
    card->setText("txt_note", pack.getDesc());
  }
}

void LuckyPackMediator::showOptions(Node* card, const OneYuanTreasureItem& pack) {
  float y = 136;
  for (const OneYuanTreasureItem::PayOption& option : pack.getPayOption()) {
    const Ref<Node> row = ui::copyOf(child("clone_option"), option.payId);
    row->setPosition(14, std::exchange(y, y - 50) - 24);
    row->setText("txt_luck", Strings::get("Lucky_Option", {{"luck", option.luck}}));
    const Value& gift = RechargeLook::getContent(option.reward)[0];
    row->child("gift")->addChild(IconFactory::createSimplePic(gift["code"].text(), 24));
    row->setText("txt_gift", "+" + gift["amount"].asText());
    row->child<Button>("btn")->setTitleText(PayOffSystem::describePrice(option.payId));
    row->child("btn")->setGray(pack.getCurLuckyValue() + option.luck > pack.getUpperLimit());
    const Value params = Value::map({{"doActivityType", 101}, {"packId", pack.getId()}, {"payId", option.payId}});
    RechargeLook::onTap(*this, row->child("btn"), [this, params] {
      _activitySystem->requestActivityPayOff(_event->getId(), params, onSuccess([this] { drawPacks(); }));
    });
    card->addChild(row);
  }
}
