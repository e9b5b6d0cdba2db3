#pragma once

#include "qel/base/server/Service.h"

class TaskService : public Service {
 public:
  // Takes {`taskId`}, answers with {`rewards`}.
  void requestTaskReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10616, params, std::move(callback)), blockUI);
  }
  // Takes {`liveness`: the activity that the chest needs}, answers with {`rewards`}.
  void requestBoxReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10617, params, std::move(callback)), blockUI);
  }
};
