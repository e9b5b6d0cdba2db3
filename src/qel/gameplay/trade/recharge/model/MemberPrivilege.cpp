/*
 * Joins a sold record of "Member" with the purchase state from the server. The record is chosen
 * once, at construction, and synchronizing changes only the state, not `_row`.
 */
#include "qel/gameplay/trade/recharge/model/MemberPrivilege.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/gameplay/trade/payment/PayOffSystem.h"

PaidPrivilege::PaidPrivilege(std::string type) : _type(std::move(type)) {
  for (const auto& [id, row] : ConfigReader::getDataTable("Member").entries()) {
    // The first row that fits wins. If none does, `_row` stays empty.
    if (row["Type"].text() != _type || !PayOffSystem::isMatchedPlatform(row["Pay"].text())) continue;
    _row = row;
    break;
  }
}

void PaidPrivilege::synchronize(const Value& data) {
  if (data["type"].isText()) _type = data["type"].text();
  // Only a true value is taken, so a purchase isn't undone here: it lapses through its end time.
  if (data["isPurchased"].isOn()) _isPurchased = true;
  if (data["endTime"].isNumber()) _endTime = data["endTime"].asInt();
}

int64_t PaidPrivilege::getMsLeft() const { return _endTime - GameServerAgent::remoteTimeMillis(); }

bool PaidPrivilege::isBuyingOffered() const {
  // With a setting of 3, buying is offered from 3 days before the end. An end time of -1 gives a
  // large negative rest, which passes as well.
  return getMsLeft() <= ConfigReader::getConfigValue("MemberBuyCondition").asInt() * PaymentRules::kDayMs;
}

void MemberPrivilege::synchronize(const Value& data) {
  PaidPrivilege::synchronize(data);
  if (data["rewardStatus"].isNumber())
    _rewardStatus = static_cast<PrivilegeRewardStatus>(data["rewardStatus"].asInt32());
}

double MemberPrivilege::getMemberPrice() const { return PayOffSystem::getLocalPrice(getPayId()).value_or(-1); }
