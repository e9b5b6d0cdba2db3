#pragma once

#include "qel/base/server/Service.h"

class CustomDataService : public Service {
 public:
  // Takes {`updateData`: a map of server keys to values}.
  void requestSaveData(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10602, params, std::move(callback)), blockUI);
  }
  // Answers with {`customData`: a map of server keys to values}.
  void requestGetData(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10603, {}, std::move(callback)), blockUI);
  }
  // Takes {`delData`: a list of server keys}.
  void requestDeleteData(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10604, params, std::move(callback)), blockUI);
  }
};
