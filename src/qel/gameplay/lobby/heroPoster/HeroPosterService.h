#pragma once

#include "qel/base/server/Service.h"

class HeroPosterService : public Service {
 public:
  // `params` is {`posterId`, `skinId`}.
  void setNewPoster(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10687, params, std::move(callback)), blockUI);
  }
};
