#pragma once

#include "qel/base/server/Service.h"

class MonthSignInService : public Service {
 public:
  void requestEnterSignIn(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12401, {}, std::move(callback)), blockUI);
  }
  void requestGetDailyReward(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12402, {}, std::move(callback)), blockUI);
  }
  // Takes {`days`}.
  void requestGetAccReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12403, params, std::move(callback)), blockUI);
  }
};
