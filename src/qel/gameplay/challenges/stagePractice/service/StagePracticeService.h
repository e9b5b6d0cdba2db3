#pragma once

#include "qel/base/server/Service.h"

class StagePracticeService : public Service {
 public:
  // {`mapId`}
  void requestGetMapRank(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12001, params, std::move(callback)), blockUI);
  }
  // {`pointId`}
  void requestBattleBefore(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12002, params, std::move(callback)), blockUI);
  }
  // {`pointId`, `resultData`}
  void requestBattleAfter(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12003, params, std::move(callback)), blockUI);
  }
  // {`pointId`, `type`: "first" or "star"}
  void getPointReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12004, params, std::move(callback)), blockUI);
  }
  // {`pointId`, `team`}
  void requestEmbattle(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12005, params, std::move(callback)), blockUI);
  }
  // {`mapId`}
  void requestGetMapFullStarReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12006, params, std::move(callback)), blockUI);
  }
  // {`pointId`, `start`, `end`}
  void requestRank(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10902, params, std::move(callback)), blockUI);
  }
};
