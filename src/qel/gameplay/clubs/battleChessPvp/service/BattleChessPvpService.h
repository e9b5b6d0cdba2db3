#pragma once

#include "qel/base/server/Service.h"
#include "qel/rules/autoChess/BattleChessRules.h"

class BattleChessPvpService : public Service {
 public:
  void requestEnterBattleCard(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41920, params, std::move(callback)), blockUI);
  }
  void requestEnterBattleChessPvp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41921, params, std::move(callback)), blockUI);
  }
  void requestMatch(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41922, params, std::move(callback)), blockUI);
  }
  void requestCancelMatch(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41923, params, std::move(callback)), blockUI);
  }
  void requestMatchingHeartbeat(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41924, params, std::move(callback)), blockUI);
  }
  void requestEnsureMatch(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41925, params, std::move(callback)), blockUI);
  }
  void requestEnsureConnectedPvp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41926, params, std::move(callback)), blockUI);
  }
  void requestBattleResult(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41927, params, std::move(callback)), blockUI);
  }
  void requestRefreshInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41928, params, std::move(callback)), blockUI);
  }
  void requestEditCardPool(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41929, params, std::move(callback)), blockUI);
  }
  void requestReceiveReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41930, params, std::move(callback)), blockUI);
  }
  void requestRankInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41931, params, std::move(callback)), blockUI);
  }
  void requestPurchaseSeasonChess(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41932, params, std::move(callback)), blockUI);
  }
  void requestGetLastMatchInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41933, params, std::move(callback)), blockUI);
  }

  using PushHandler = Callback<void(const Value& data)>;
  void listenPushMatchNotify(PushHandler handler) { listen(BattleChessPush::kMatchNotify, handler); }
  void listenPushMatchError(PushHandler handler) { listen(BattleChessPush::kMatchError, handler); }
  void listenPushBattleResult(PushHandler handler) { listen(BattleChessPush::kBattleResult, handler); }
  void listenPushLoadChange(PushHandler handler) { listen(BattleChessPush::kLoadChange, handler); }

 private:
  void listen(int pushId, PushHandler handler) {
    addPushHandler(pushId, [handler](int, const Value& push) { handler(push); });
  }
};
