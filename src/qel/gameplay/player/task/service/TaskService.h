#pragma once

#include "qel/base/server/Service.h"

class TaskService : public Service {
 public:
  // {`taskId`}; gives {`rewards`}.
  void requestTaskReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10616, params, std::move(callback)), blockUI);
  }
  // {`liveness`}; gives {`rewards`}.
  void requestBoxReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10617, params, std::move(callback)), blockUI);
  }
};
