#pragma once

#include "qel/base/server/Service.h"

class RechargeService : public Service {
 public:
  // {`id`}
  void requestDiamonds(const Value& params, ResponseCallback done) { ask(42300, params, std::move(done)); }
  // {`id`}
  void requestMonthCard(const Value& params, ResponseCallback done) { ask(42301, params, std::move(done)); }
  // {`type`, `configId`}
  void requestMembership(const Value& params, ResponseCallback done) { ask(42302, params, std::move(done)); }
  // {`type`}
  void requestMemberReward(const Value& params, ResponseCallback done) { ask(42303, params, std::move(done)); }
  // {`id`}
  void requestMonthCardReward(const Value& params, ResponseCallback done) { ask(42304, params, std::move(done)); }
  // {`level`}
  void requestFreeVipReward(const Value& params, ResponseCallback done) { ask(42305, params, std::move(done)); }
  // {`level`}
  void requestBuyVipReward(const Value& params, ResponseCallback done) { ask(42306, params, std::move(done)); }
  // {`category`, `day`}
  void requestFirstRechargeReward(const Value& params, ResponseCallback done) { ask(42307, params, std::move(done)); }
  // {`id`}
  void requestGuideSeen(const Value& params, ResponseCallback done) { ask(42308, params, std::move(done)); }
  // {`kind`}
  void requestValuedMemberGift(const Value& params, ResponseCallback done) { ask(42309, params, std::move(done)); }

 private:
  void ask(int operation, const Value& params, ResponseCallback done) {
    sendRequest(newRequest(operation, params, std::move(done)), true);
  }
};
