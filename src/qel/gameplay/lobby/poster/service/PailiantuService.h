#pragma once

#include "qel/base/server/Service.h"

class PailiantuService : public Service {
 public:
  void requestGetPailiantuInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10018, params, std::move(callback)), blockUI);
  }
};
