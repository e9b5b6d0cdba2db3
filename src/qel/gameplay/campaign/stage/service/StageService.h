#pragma once

#include "qel/base/server/Service.h"

// Requests about the campaign.
class StageService : public Service {
 public:
  // {`mapId`, `pointId`; for a hard point `params`} gives `battleData` {`playerData`, `logicSeed`, `dataSeed`}, with
  // `point` where the point has several battles.
  void requestEnter(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10401, params, std::move(callback)), blockUI);
  }
  // {`pointId`, `resultData`} gives `pass`, and after a win `stars` and `rewards`.
  void requestFinish(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10402, params, std::move(callback)), blockUI);
  }
  // {`mapId`, `pointId`}
  void requestLeave(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10403, params, std::move(callback)), blockUI);
  }
  // {`mapId`, `pointId`, `times`} gives `wipes`.
  void requestWipe(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10404, params, std::move(callback)), blockUI);
  }
  // {`stageType`} gives `wipes`.
  void requestSuperWipe(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10405, params, std::move(callback)), blockUI);
  }
  // {`mapId`, `stars`}. This and the following give `rewards`.
  void requestOpenMapBox(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10406, params, std::move(callback)), blockUI);
  }
  // {`mapId`, `pointId`}
  void requestOpenPointBox(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10407, params, std::move(callback)), blockUI);
  }
  // {`mapId`, `pointId`}
  void requestSpecialBoxClick(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10408, params, std::move(callback)), blockUI);
  }
  // {`mapId`, `pointId`, `originalPointId`}
  void requestRunBoxClick(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10409, params, std::move(callback)), blockUI);
  }
  // {`mapId`}; without it, all of the hard stage.
  void requestOneKeyGetReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10410, params, std::move(callback)), blockUI);
  }
  // {`mapId`}
  void requestMapDiamond(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10411, params, std::move(callback)), blockUI);
  }
  // {`presentId`}
  void requestHeroPresent(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10415, params, std::move(callback)), blockUI);
  }
  // {`rid`, `pointId`, `teamId`} gives the battle with its `records`.
  void requestStageRankReport(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10414, params, std::move(callback)), blockUI);
  }

  // {`pointId`, `type`: "first" or "star"} gives `rewards`.
  void requestHardPointReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10412, params, std::move(callback)), blockUI);
  }
  // {`mapId`, `pointId`, `teams`}
  void requestSaveHardTeam(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10413, params, std::move(callback)), blockUI);
  }

  void requestEnterAdventureStage(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10416, Value::map(), std::move(callback)), blockUI);
  }
  void requestLeaveAdventureStage(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10417, Value::map(), std::move(callback)), blockUI);
  }
  // {`pay`} gives `rewards`.
  void requestAdventureBox(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10418, params, std::move(callback)), blockUI);
  }
  // Gives `rewards`.
  void requestFastReward(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10419, Value::map(), std::move(callback)), blockUI);
  }
  // Gives `rewards` and `deadBoxIds`.
  void requestCallFriends(bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10420, Value::map(), std::move(callback)), blockUI);
  }
};
