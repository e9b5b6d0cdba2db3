/*
 * Ties the club war's requests and pushes to the message numbers of the server. The request
 * methods differ only in that number: they wrap parameters and callback in a request and send it.
 * The listeners all go through `listen`, which registers a handler for one push number. No state
 * is kept here, so what an answer or a push changes is up to the callback.
 */
#pragma once

#include "qel/base/server/Service.h"
#include "qel/rules/club/ClubWarRules.h"

class ClubWarService : public Service {
 public:
  /* The callback is moved into the request, which owns it from then on. The method returns
     nothing, so the caller learns of the answer only through the callback. */
  void requestEnterCampaign(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15301, params, std::move(callback)), blockUI);
  }
  void requestTeamUp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15302, params, std::move(callback)), blockUI);
  }
  void requestAutoTeamUp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15303, params, std::move(callback)), blockUI);
  }
  void requestViewFortInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15304, params, std::move(callback)), blockUI);
  }
  void requestBattle(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15305, params, std::move(callback)), blockUI);
  }
  void requestStationed(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15306, params, std::move(callback)), blockUI);
  }
  void requestExchangeMoveTimes(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15307, params, std::move(callback)), blockUI);
  }
  void requestGetClubBattleInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15308, params, std::move(callback)), blockUI);
  }
  void requestGetRank(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15309, params, std::move(callback)), blockUI);
  }
  void requestResurrect(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15310, params, std::move(callback)), blockUI);
  }
  void requestHp(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15311, params, std::move(callback)), blockUI);
  }
  void requestFortMark(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15312, params, std::move(callback)), blockUI);
  }
  void requestLeaveClubWar(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(15313, params, std::move(callback)), blockUI);
  }
  /* Its number lies outside the run from 15301 to 15313 that the other requests use. */
  void requestReport(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(42130, params, std::move(callback)), blockUI);
  }

  using Listener = Callback<void(const Value& push)>;
  /* The push numbers come from `ClubWarRules`, unlike the request numbers, which are written out
     above. */
  void listenPushClubWarOpen(Listener callback) { listen(ClubWarRules::kOpened, std::move(callback)); }
  void listenPushClubWar(Listener callback) { listen(ClubWarRules::kScore, std::move(callback)); }
  void listenPushClubWarPlayerDead(Listener callback) { listen(ClubWarRules::kFell, std::move(callback)); }
  void listenPushBattleStationed(Listener callback) { listen(ClubWarRules::kSeatChanged, std::move(callback)); }
  void listenPushBattleFight(Listener callback) { listen(ClubWarRules::kFight, std::move(callback)); }
  void listenPushRecoverHP(Listener callback) { listen(ClubWarRules::kHealth, std::move(callback)); }
  void listenPushGetLife(Listener callback) { listen(ClubWarRules::kAlive, std::move(callback)); }

 private:
  void listen(int pushId, Listener callback) {
    /* The handler holds its own copy of the callback, since the parameter is gone when a push
       arrives. The push number is dropped, because a listener is registered for just one. */
    addPushHandler(pushId, [callback](int, const Value& push) { callback(push); });
  }
};
