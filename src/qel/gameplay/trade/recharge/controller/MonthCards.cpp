#include "qel/gameplay/trade/recharge/controller/MonthCards.h"

#include <algorithm>

#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/gameplay/trade/recharge/RechargeEvents.h"
#include "qel/gameplay/trade/recharge/service/RechargeService.h"

int64_t MonthCard::getMsLeft() const { return endTimeMs - GameServerAgent::remoteTimeMillis(); }

void MonthCards::synchronize(const Value& data) {
  for (const auto& [id, told] : data.entries()) {
    MonthCard& card = _cards[id];
    card.endTimeMs = told["endTime"].asInt(card.endTimeMs);
    if (told["rewardStatus"]) card.rewardStatus = static_cast<PrivilegeRewardStatus>(told["rewardStatus"].asInt32());
  }
}

MonthCard MonthCards::getCard(std::string_view id) const {
  const auto found = _cards.find(id);
  return found == _cards.end() ? MonthCard() : found->second;
}

std::optional<PlayerFacts::Privilege> MonthCards::getPrivilegeById(std::string_view id) const {
  if (!_cards.contains(id)) return {};
  return PlayerFacts::Privilege{getCard(id).endTimeMs, true};
}

bool MonthCards::isAnyRunning() const {
  return std::ranges::any_of(_cards, [](const auto& card) { return card.second.isRunning(); });
}

bool MonthCards::hasRedPoint() const {
  return std::ranges::any_of(_cards, [](const auto& card) { return card.second.canClaim(); });
}

void MonthCards::requestBuy(const std::string& id) {
  if (_payOff->canPayOff())
    _service->requestMonthCard(Value::map({{"id", id}}), _payOff->thenPayAndTell(EVT_BUY_MONTHCARD_SUCC));
}

void MonthCards::requestReward(const std::string& id) {
  _service->requestMonthCardReward(
      Value::map({{"id", id}}), onSuccess([this](const Value& data) { _developSystem->showRewards(data["rewards"]); }));
}
