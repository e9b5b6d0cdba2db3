#include "qel/gameplay/trade/recharge/view/tabs/RechargeMonthCardMediator.h"

#include "engine/nodes/Image.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/rows/RewardRow.h"
#include "qel/assets/widgets/RedPoint.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/gameplay/trade/recharge/controller/Membership.h"
#include "qel/gameplay/trade/recharge/controller/MonthCards.h"
#include "qel/gameplay/trade/recharge/view/RechargeLook.h"
#include "qel/utils/toast/ToastEvent.h"

void RechargeMonthCardMediator::refreshView() {
  child("cards")->removeAllChildren();
  for (const auto& [id, row] : ConfigReader::getDataTable("MonthCard").entries()) addMonthCard(row);
  addSubscription();
}

Node* RechargeMonthCardMediator::addCard(const Value& row, int64_t msLeft) {
  const Ref<Node> card = ui::copyOf(child("clone_card"), row["Id"].text());
  card->setPosition(310.f * static_cast<float>(child("cards")->getChildren().size()) + 5, 5);
  child("cards")->addChild(card);
  card->child<Image>("plate")->setPicture(row["Picture"].text());
  card->child<Image>("emblem")->setPicture(row["Emblem"].text());
  card->setText("txt_name", Strings::get(ConfigReader::getDataByNameIdAndKey("Pay", row["Pay"].text(), "Name").text()));
  const int64_t daysLeft = (msLeft + PaymentRules::kDayMs - 1) / PaymentRules::kDayMs;
  card->setText("txt_days", msLeft > 0 ? Strings::get("MonthCard_DaysLeft", {{"days", daysLeft}})
                                       : Strings::get("MonthCard_Days", {{"days", row["Days"]}}));
  card->child<Button>("btn")->setTitleText(PayOffSystem::describePrice(row["Pay"].text()));
  fillRewardRow(*this, card->child("at_once"), RechargeLook::getContent(row["Reward"]));
  return card.get();
}

void RechargeMonthCardMediator::addMonthCard(const Value& row) {
  const std::string id = row["Id"].asText();
  const MonthCard state = _monthCards->getCard(id);
  Node* card = addCard(row, state.getMsLeft());
  fillRewardRow(*this, card->child("daily"), RechargeLook::getContent(row["DailyReward"]));
  if (state.canClaim()) card->child<Button>("btn")->setTitleText(Strings::get("Recharge_Claim"));
  RedPoint::addTo(card->child("btn"), [state] { return state.canClaim(); });
  RechargeLook::onTap(*this, card->child("btn"), [this, id, claims = state.canClaim()] {
    claims ? _monthCards->requestReward(id) : _monthCards->requestBuy(id);
  });
}

void RechargeMonthCardMediator::addSubscription() {
  const SubscribePrivilege* subscription = &_membership->getSubscribe();
  if (subscription->getConfigId().empty()) return;
  Node* card =
      addCard(ConfigReader::requireRecordById("Member", subscription->getConfigId()), subscription->getMsLeft());
  std::string privileges;
  for (const Value& row : subscription->getSubscribePrivilegeList().items())
    privileges += (privileges.empty() ? "" : "\n") + Strings::get(row["desc"].text());
  card->setText("txt_privileges", privileges);
  card->child("txt_daily")->setVisible(false);
  card->child("btn")->setGray(!subscription->isBuyingOffered());
  RechargeLook::onTap(*this, card->child("btn"), [this, subscription] {
    if (!subscription->isBuyingOffered()) return void(dispatch(ShowTipEvent(Strings::get("Member_UI21"))));
    _membership->requestPurchaseMember(subscription->getType(), subscription->getConfigId());
  });
}
