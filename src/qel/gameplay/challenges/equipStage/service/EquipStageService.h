#pragma once

#include "qel/base/server/Service.h"

class EquipStageService : public Service {
 public:
  // Sends {`pointId`, `stageSect`: the stage's id, `team`}.
  void requestEnterEquipStage(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10449, params, std::move(callback)), blockUI);
  }
  // Sends {`pointId`, `resultData`}.
  void requestFinishEquipStage(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10450, params, std::move(callback)), blockUI);
  }
  void requestBuyChallengeTimes(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10451, params, std::move(callback)), blockUI);
  }
  // Sends {`secId`: the stage's id}. The answer has `team`.
  void requestStageAutoTeamUp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10452, params, std::move(callback)), blockUI);
  }
  // Sends {`secId`: the stage's id, `team`}. The answer has `team`.
  void requestStageTeamUp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10453, params, std::move(callback)), blockUI);
  }
  // Sends {`pointId`}.
  void requestExitEquipStage(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10454, params, std::move(callback)), blockUI);
  }
};
