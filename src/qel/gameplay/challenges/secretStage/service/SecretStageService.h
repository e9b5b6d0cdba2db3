#pragma once

#include "qel/base/server/Service.h"

class SecretStageService : public Service {
 public:
  enum Opcode { kTeamUp = 15501, kAutoTeamUp, kEnterBattle, kFinishBattle, kPassRecord, kPlayReport };

  // Sends {`mapId`, `team`}.
  void requestTeamUp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kTeamUp, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`}.
  void requestAutoTeamUp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kAutoTeamUp, params, std::move(callback)), blockUI);
  }
  // Sends {`pointId`}. The answer is the data of the battle.
  void requestEnterBattle(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kEnterBattle, params, std::move(callback)), blockUI);
  }
  // Sends {`pointId`, `resultData`}.
  void requestFinishBattle(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kFinishBattle, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`}. The answer has `records`.
  void requestPassRecord(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kPassRecord, params, std::move(callback)), blockUI);
  }
  // Sends {`reportId`, `pointId`}. The answer has `courses`.
  void requestPlayReport(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kPlayReport, params, std::move(callback)), blockUI);
  }
};
