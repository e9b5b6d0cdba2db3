#pragma once

#include "qel/base/server/Service.h"

// Requests about the campaign.
class StageService : public Service {
 public:
  // Sends {`mapId`, `pointId`}, and for a hard point `params`. The answer has `battleData` {`playerData`, `logicSeed`,
  // `dataSeed`, `point`: the record of this battle, if the point has several}.
  void requestEnter(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10401, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`, `pointId`, `resultData`}. The answer has `pass`, and after a win `stars` and `rewards`, but not
  // after the first of a hard point's two battles.
  void requestFinish(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10402, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`, `pointId`}.
  void requestLeave(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10403, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`, `pointId`, `times`}. The answer has `wipes`.
  void requestWipe(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10404, params, std::move(callback)), blockUI);
  }
  // Sends {`stageType`}. The answer has `wipes`.
  void requestSuperWipe(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10405, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`, `stars`}. The answer has `rewards`.
  void requestOpenMapBox(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10406, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`, `pointId`}. The answer has `rewards`.
  void requestOpenPointBox(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10407, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`, `pointId`}. The answer has `rewards`.
  void requestSpecialBoxClick(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10408, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`, `pointId`, `originalPointId`}. The answer has `rewards`.
  void requestRunBoxClick(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10409, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`}, or nothing to take all rewards of the hard stage. The answer has `rewards`.
  void requestOneKeyGetReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10410, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`}. The answer has `rewards`.
  void requestMapDiamond(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10411, params, std::move(callback)), blockUI);
  }
  // Sends {`presentId`}. The answer has `rewards`.
  void requestHeroPresent(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10415, params, std::move(callback)), blockUI);
  }
  // Sends {`rid`, `pointId`, `teamId`}. The answer is the recorded battle with its `records`.
  void requestStageRankReport(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10414, params, std::move(callback)), blockUI);
  }

  // Sends {`pointId`, `type`: "first" or "star"}. The answer has `rewards`.
  void requestHardPointReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10412, params, std::move(callback)), blockUI);
  }
  // Sends {`mapId`, `pointId`, `teams`}.
  void requestSaveHardTeam(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10413, params, std::move(callback)), blockUI);
  }

  void requestEnterAdventureStage(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10416, Value::map(), std::move(callback)), blockUI);
  }
  void requestLeaveAdventureStage(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10417, Value::map(), std::move(callback)), blockUI);
  }
  // Sends {`pay`}. The answer has `rewards`.
  void requestAdventureBox(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10418, params, std::move(callback)), blockUI);
  }
  // The answer has `rewards`.
  void requestFastReward(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10419, Value::map(), std::move(callback)), blockUI);
  }
  // The answer has `rewards` and `deadBoxIds`.
  void requestCallFriends(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10420, Value::map(), std::move(callback)), blockUI);
  }
};
