#pragma once

#include "qel/base/server/Service.h"

class StagePracticeService : public Service {
 public:
  // Sends {`mapId`}. The answer has the fastest player for each point id.
  void requestGetMapRank(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12001, params, std::move(callback)), blockUI);
  }
  // Sends {`pointId`}. The answer is the data of the battle.
  void requestBattleBefore(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12002, params, std::move(callback)), blockUI);
  }
  // Sends {`pointId`, `resultData`}. The answer has `starIds` and `time`.
  void requestBattleAfter(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12003, params, std::move(callback)), blockUI);
  }
  // Sends {`pointId`, `type`: "first" or "star"}. The answer has `rewards`.
  void getPointReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12004, params, std::move(callback)), blockUI);
  }
  // Sends {`pointId`, `team`}.
  void requestEmbattle(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12005, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`}. The answer has `rewards`.
  void requestGetMapFullStarReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12006, params, std::move(callback)), blockUI);
  }
  // Sends {`pointId`, `start`, `end`}. The answer has `lb` and `pr`.
  void requestRank(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10902, params, std::move(callback)), blockUI);
  }
};
