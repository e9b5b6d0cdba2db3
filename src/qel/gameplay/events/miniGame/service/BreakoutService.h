#pragma once

#include "qel/base/server/Request.h"
#include "qel/base/server/Service.h"

// A run at a point of the campaign; the plane war's point goes the same way.
class BreakoutService : public Service {
 public:
  // {`pointId`}
  void requestBegin(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42801, params, std::move(callback)), blockUI);
  }
  // {`pointId`, `result`}
  void requestFinish(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42802, params, std::move(callback)), blockUI);
  }
};
