#pragma once

#include "qel/base/server/Service.h"
#include "qel/rules/tower/TowerRules.h"

class TowerService : public Service {
 public:
  void requestTowerInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11101, params, std::move(callback)).answering({TowerRules::kSeasonNotBegun}), blockUI);
  }
  void requestFloorUp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11102, params, std::move(callback)), blockUI);
  }
  void requestBoxReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11103, params, std::move(callback)), blockUI);
  }
  void requestBuyBoxReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11104, params, std::move(callback)), blockUI);
  }
  void requestBuyBuff(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11105, params, std::move(callback)), blockUI);
  }
  void requestAutoSetTeam(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11106, params, std::move(callback)), blockUI);
  }
  void requestBeginFight(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11107, params, std::move(callback)), blockUI);
  }
  void requestEndFight(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11108, params, std::move(callback)).answering({TowerRules::kWasReset}), blockUI);
  }
  void requestTowerLb(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11109, params, std::move(callback)), blockUI);
  }
  void requestChangeTowerImg(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11110, params, std::move(callback)), blockUI);
  }
  void requestAchievementReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11111, params, std::move(callback)), blockUI);
  }
  void requestSeasonScoreReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11112, params, std::move(callback)), blockUI);
  }
  void requestTowerSubLb(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11113, params, std::move(callback)), blockUI);
  }
  void requestBossLb(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11114, params, std::move(callback)), blockUI);
  }
  void requestAllBeforeAchReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11115, params, std::move(callback)), blockUI);
  }
  void requestFriendSeasonScoreInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11116, params, std::move(callback)), blockUI);
  }
  void requestOneKeyFloorUp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11117, params, std::move(callback)), blockUI);
  }
  void requestSkipOneKeyFloorUp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11118, params, std::move(callback)), blockUI);
  }
  void requestOneKeyGetBoxReward(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11119, params, std::move(callback)), blockUI);
  }
  void requestOneKeyBuyBox(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11120, params, std::move(callback)), blockUI);
  }
  void requestOneKeyBuyBuff(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11121, params, std::move(callback)), blockUI);
  }
  void requestSkipBuffFloor(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11122, params, std::move(callback)), blockUI);
  }
  void requestEmBattle(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(11123, params, std::move(callback)), blockUI);
  }
};
