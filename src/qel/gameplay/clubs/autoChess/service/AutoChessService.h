#pragma once

#include "qel/base/server/Service.h"

class AutoChessService : public Service {
 public:
  void requesteInGame(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41901, params, std::move(callback)), blockUI);
  }
  void requesteRefreshAllData(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41902, params, std::move(callback)), blockUI);
  }
  void requestBuyFightCard(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41903, params, std::move(callback)), blockUI);
  }
  void requestSellFightCard(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41904, params, std::move(callback)), blockUI);
  }
  void requestJoinFightCard(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41905, params, std::move(callback)), blockUI);
  }
  void requestLevelupShop(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41906, params, std::move(callback)), blockUI);
  }
  void requestRefreshShop(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41907, params, std::move(callback)), blockUI);
  }
  void requestLockShop(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41908, params, std::move(callback)), blockUI);
  }
  void requestFinishAccounts(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41909, params, std::move(callback)), blockUI);
  }
  void requestFlopCard(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41910, params, std::move(callback)), blockUI);
  }
  void requestRankList(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41911, params, std::move(callback)), blockUI);
  }
  void requestComposeCard(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41912, params, std::move(callback)), blockUI);
  }
  void requestInsertCard(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41913, params, std::move(callback)), blockUI);
  }
  void requestUnsetCard(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(41914, params, std::move(callback)), blockUI);
  }
};
