#pragma once

#include "qel/base/server/Service.h"

class RechargeService : public Service {
 public:
  // Takes {`id`: a pack of diamonds}.
  void requestDiamonds(const Value& params, ResponseCallback done) { ask(42300, params, std::move(done)); }
  // Takes {`id`: a month card}.
  void requestMonthCard(const Value& params, ResponseCallback done) { ask(42301, params, std::move(done)); }
  // Takes {`type`: "MEMBER" or "SUBSCRIBE", `configId`: a record of "Member"}.
  void requestMembership(const Value& params, ResponseCallback done) { ask(42302, params, std::move(done)); }
  // Takes {`type`: "MEMBER"}.
  void requestMemberReward(const Value& params, ResponseCallback done) { ask(42303, params, std::move(done)); }
  // Takes {`id`: a month card}.
  void requestMonthCardReward(const Value& params, ResponseCallback done) { ask(42304, params, std::move(done)); }
  // Takes {`level`: a VIP level}.
  void requestFreeVipReward(const Value& params, ResponseCallback done) { ask(42305, params, std::move(done)); }
  // Takes {`level`: a VIP level}.
  void requestBuyVipReward(const Value& params, ResponseCallback done) { ask(42306, params, std::move(done)); }
  // Takes {`category`: a `FirstRechargeCategory`, `day`}.
  void requestFirstRechargeReward(const Value& params, ResponseCallback done) { ask(42307, params, std::move(done)); }
  // Takes {`id`: an entry of the recharge guide}.
  void requestGuideSeen(const Value& params, ResponseCallback done) { ask(42308, params, std::move(done)); }
  // Takes {`kind`: "regist" or "cycle"}.
  void requestValuedMemberGift(const Value& params, ResponseCallback done) { ask(42309, params, std::move(done)); }

 private:
  void ask(int operation, const Value& params, ResponseCallback done) {
    sendRequest(newRequest(operation, params, std::move(done)), true);
  }
};
