#pragma once

#include "qel/base/server/Request.h"
#include "qel/base/server/Service.h"

// The requests of a run at a point of the campaign, for the lane runner as well as the plane war.
class BreakoutService : public Service {
 public:
  // Takes {`pointId`}.
  void requestBegin(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42801, params, std::move(callback)), blockUI);
  }
  // Takes {`pointId`, `result`}.
  void requestFinish(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42802, params, std::move(callback)), blockUI);
  }
};
