#pragma once

#include "qel/base/server/Service.h"

class ActivityService : public Service {
 public:
  void requestAll(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42400, {}, std::move(callback)), blockUI);
  }
  // Takes {`activityId`, perhaps `childId`}.
  void requestRefresh(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42401, params, std::move(callback)), blockUI);
  }
  // Takes {`activityId`, perhaps `childId`, `params`}.
  void requestAct(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42402, params, std::move(callback)), blockUI);
  }
  // Takes {`activityId`, `childId`, `first`, `last`}.
  void requestMythRanking(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42403, params, std::move(callback)), blockUI);
  }
};
