#pragma once

#include "qel/base/server/Service.h"

class SpStageService : public Service {
 public:
  // Sends {`stageId`, `pointId`}.
  void requestEnter(const Value& params, ResponseCallback callback) { send(41401, params, std::move(callback)); }
  // Sends {`stageId`, `pointId`, `resultData`}.
  void requestFinish(const Value& params, ResponseCallback callback) { send(41402, params, std::move(callback)); }
  // Sends {`stageId`, `index`: the box's, from 0}. The answer has `rewards`.
  void requestBox(const Value& params, ResponseCallback callback) { send(41403, params, std::move(callback)); }
  // Sends {`stageId`}. The answer has for each point id the weakest team that has won there: {`passCombat`,
  // `nickname`}.
  void requestBestReports(const Value& params, ResponseCallback callback) {
    sendRequest(newRequest(41404, params, std::move(callback)), false);
  }

 private:
  void send(int operation, const Value& params, ResponseCallback callback) {
    sendRequest(newRequest(operation, params, std::move(callback)), true);
  }
};
