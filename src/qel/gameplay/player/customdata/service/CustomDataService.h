#pragma once

#include "qel/base/server/Service.h"

class CustomDataService : public Service {
 public:
  // {`updateData`: server key to value}
  void requestSaveData(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10602, params, std::move(callback)), blockUI);
  }
  // Gives {`customData`}.
  void requestGetData(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10603, {}, std::move(callback)), blockUI);
  }
  // {`delData`: server keys}
  void requestDeleteData(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10604, params, std::move(callback)), blockUI);
  }
};
