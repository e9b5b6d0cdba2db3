#include "qel/gameplay/trade/recharge/controller/Membership.h"

#include "qel/gameplay/trade/payment/PayOffSystem.h"
#include "qel/gameplay/trade/recharge/RechargeEvents.h"
#include "qel/gameplay/trade/recharge/service/RechargeService.h"

void Membership::synchronize(const Value& data) {
  _member.synchronize(data["member"]);
  _subscription.synchronize(data["subscribe"]);
}

bool Membership::hasGift() const { return _member.getRewardStatus() == PrivilegeRewardStatus::kCanGet; }

void Membership::requestPurchaseMember(const std::string& type, const std::string& configId) {
  if (!_payOff->canPayOff()) return;
  _service->requestMembership(
      Value::map({{"type", type}, {"configId", configId}}),
      _payOff->thenPayAndTell(type == _member.getType() ? EVT_PURCHASE_MEMBER_SUCC : EVT_BUY_MONTHCARD_SUCC));
}

void Membership::requestGetPrivilegeReward(const std::string& type) {
  _service->requestMemberReward(Value::map({{"type", type}}), onSuccess([this](const Value& data) {
                                  dispatch(Event(EVT_MEMBER_GETREWARD_SUCC, Value::map({{"data", data["rewards"]}})));
                                }));
}
