#pragma once

#include "qel/base/server/Service.h"

class PlayerInfoService : public Service {
 public:
  // {`showType`, `rid`}, and what the place adds.
  void requestPlayerInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10618, params, std::move(callback)), blockUI);
  }
};
