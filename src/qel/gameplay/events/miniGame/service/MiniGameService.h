#pragma once

#include "qel/base/server/Request.h"
#include "qel/base/server/Service.h"

// Each request takes its parameters, whether the player waits for the answer, and a callback that gets every answer.
class MiniGameService : public Service {
 public:
  // Takes {`activityId`, `from`, `to`}.
  void requestRankData(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10901, params, std::move(callback)), blockUI);
  }
  // Takes {`activityId`}.
  void requestActivityGameBegin(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10203, params, std::move(callback)), blockUI);
  }

  // Takes {`game`, `from`, `to`}. The following requests take only {`game`}, unless a comment says more.
  void requestClubGameRankData(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12318, params, std::move(callback)), blockUI);
  }
  void requestClubGameStart(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12319, params, std::move(callback)), blockUI);
  }
  // Takes {`game`, `result`}.
  void requestClubGameFinish(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12320, params, std::move(callback)), blockUI);
  }
  void requestClubGameBuyTimes(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12321, params, std::move(callback)), blockUI);
  }
  // Takes {`game`, `customType`, `score`}.
  void requestClubGameCustom(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12322, params, std::move(callback)), blockUI);
  }
  void requestPlaneClubGameTaskList(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12323, params, std::move(callback)), blockUI);
  }
  void getClubGameInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(12324, params, std::move(callback)), blockUI);
  }
};
