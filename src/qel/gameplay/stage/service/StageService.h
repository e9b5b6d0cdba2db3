#pragma once

#include "qel/base/server/Service.h"

// Requests about the points of the main line.
class StageService : public Service {
 public:
  // {`mapId`, `pointId`} gives `battleData` {`playerData`, `logicSeed`, `dataSeed`}.
  void requestEnter(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10201, params, std::move(callback)), blockUI);
  }
  // {`pointId`, `result`, `summary`} gives `rewards`.
  void requestFinish(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10202, params, std::move(callback)), blockUI);
  }
};
