#pragma once

#include "qel/base/server/Service.h"

// Requests about event points.
class EventPointsService : public Service {
 public:
  // Sends {`eventPointId`, `param`}. The answer has `rewards` and `skills`.
  void requestTriggerEventPoint(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10421, params, std::move(callback)), blockUI);
  }
};
