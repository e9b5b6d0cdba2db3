#include "qel/gameplay/events/activity/rewards/medal/MedalOfferMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/events/activity/controller/ActivitySystem.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/rules/RewardEventRules.h"

void MedalOfferMediator::setupView(const Value&) {
  bindFrame(Strings::get("Medal_Unlock"));
  Node* cards = child("main.cards");
  const Value offers = _activity->getShowMedalPay();
  for (const Value& offer : offers.items()) cards->addChild(createCard(offer));
  GameStyle::autoArrangeWidgetsHorizontally(cards, 20);
  GameStyle::autoCenteredHorizontally(cards);
}

Ref<Node> MedalOfferMediator::createCard(const Value& offer) {
  const std::string payId = offer["pay"].asText();
  const int64_t levels = offer["levels"].asInt();
  const bool isMaster = _activity->getIsBuyMasterMedal();
  const Ref<Node> card = ui::copyOf(child("clone_card"), payId);
  card->setText("txt_name", Strings::get(ConfigReader::getRecordById("Pay", payId)["Name"].text()));
  card->setText("txt_desc", Strings::get(isMaster     ? "Medal_Offer_Levels"
                                         : levels > 0 ? "Medal_Offer_Both"
                                                      : "Medal_Offer_Master",
                                         offer));
  card->child("glow")->setVisible(levels > 0);
  Value rewards = isMaster ? Value::list() : _activity->getBoardShowReward(RewardEventRules::kMedalMaster);
  if (levels > 0)
    rewards.add(makeCost(RewardEventRules::kMedalExpItem, levels * RewardEventRules::kMedalExpOfLevel)[0]);
  fillRewardRow(*this, card->child("rewards"), rewards);
  const auto buy = [this, payId] {
    _activitySystem->requestActivityPayOff(_activity->getId(), Value::map({{"doActivityType", 105}, {"pay", payId}}),
                                           onSuccess([this] { close(); }));
  };
  bindWidget<TwoLevelMainButton>(card->child("btn_buy"),
                                 {.text = PayOffSystem::describePrice(payId), .onClick = whileAlive(buy)});
  return card;
}
