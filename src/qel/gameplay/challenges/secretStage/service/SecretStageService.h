#pragma once

#include "qel/base/server/Service.h"

class SecretStageService : public Service {
 public:
  enum Opcode { kTeamUp = 15501, kAutoTeamUp, kEnterBattle, kFinishBattle, kPassRecord, kPlayReport };

  // {`mapId`, `team`}
  void requestTeamUp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kTeamUp, params, std::move(callback)), blockUI);
  }
  // {`mapId`}
  void requestAutoTeamUp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kAutoTeamUp, params, std::move(callback)), blockUI);
  }
  // {`pointId`}
  void requestEnterBattle(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kEnterBattle, params, std::move(callback)), blockUI);
  }
  // {`pointId`, `resultData`}
  void requestFinishBattle(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kFinishBattle, params, std::move(callback)), blockUI);
  }
  // {`mapId`}
  void requestPassRecord(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kPassRecord, params, std::move(callback)), blockUI);
  }
  // {`reportId`, `pointId`}
  void requestPlayReport(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(kPlayReport, params, std::move(callback)), blockUI);
  }
};
