/*
 * Sends the request for a share reward and hands the answer to the callback.
 */
#pragma once

#include "qel/base/server/Service.h"

class ShareSevice : public Service {
 public:
  // Takes {`shareId`}.
  void requestGetShareReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10019, params, std::move(callback)), blockUI);
  }
};
