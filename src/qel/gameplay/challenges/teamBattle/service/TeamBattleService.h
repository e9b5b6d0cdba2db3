#pragma once

#include "qel/base/server/Service.h"
#include "qel/rules/challenge/TeamBattleRules.h"

// Requests and pushes of the team battle. The screen is blocked until a request is answered.
class TeamBattleService : public Service {
 public:
  using PushHandler = Callback<void(int pushId, const Value& push)>;

  void requestMainInfo(ResponseCallback done) { send(13101, {}, done); }
  // The next two send {`rivalId`, `heroId`}.
  void requestCreateTeam(const Value& params, ResponseCallback done) { send(13102, params, done); }
  void requestQuickJoin(const Value& params, ResponseCallback done) { send(13103, params, done); }
  // The next two send {`heroId`}.
  void requestSelectHero(const Value& params, ResponseCallback done) { send(13104, params, done); }
  void requestAssisttHero(const Value& params, ResponseCallback done) { send(10242, params, done); }
  // Sends {`buffIds`}.
  void requestSelectBuff(const Value& params, ResponseCallback done) { send(13105, params, done); }
  void requestUpdateTeamInfo(ResponseCallback done) { send(13106, {}, done); }
  void requestLeaveTeam(ResponseCallback done) { send(13107, {}, done); }
  // Sends {`forbid`: 1 or 0}.
  void requestForbidQuickJoin(const Value& params, ResponseCallback done) { send(13108, params, done); }
  void requestEnterBattle(ResponseCallback done) { send(13109, {}, done); }
  // Sends {`resultData`}.
  void requestBattleResult(const Value& params, ResponseCallback done) {
    sendRequest(newRequest(13110, params, std::move(done)).answering({TeamBattleRules::kTeamEnded}), true);
  }
  // Sends {`stage`: how many stages the player has passed, `opened`: how many boxes of the last one are open already}.
  void requestStageBox(const Value& params, ResponseCallback done) { send(13111, params, done); }
  // Sends {`stage`: how many stages the player has passed}.
  void requestNotOpenStageBox(const Value& params, ResponseCallback done) { send(13120, params, done); }
  void requestTeamBox(ResponseCallback done) { send(13112, {}, done); }
  // Sends {`type`: a `TBInviteType`, `rid`, `heroId`, `index`: the slot in the team, `chtype`: a `TBInviteAction`}.
  void requestInviteFriend(const Value& params, ResponseCallback done) { send(13119, params, done); }
  void requestWorldInvite(ResponseCallback done) { send(13114, {}, done); }
  // Sends {`teamId`, `heroId`}.
  void requestAcceptInvite(const Value& params, ResponseCallback done) { send(13115, params, done); }
  // Sends {`collectId`}.
  void requestCollectReward(const Value& params, ResponseCallback done) { send(13116, params, done); }
  // Sends {`type`: a `TBInviteType`, `start`, `end`}.
  void requestInviteList(const Value& params, ResponseCallback done) { send(13117, params, done); }
  // Sends {`team`}.
  void requestSaveTeam(const Value& params, ResponseCallback done) { send(13118, params, done); }

  void listenReset(PushHandler handler) { addPushHandler(TeamBattleRules::kResetPush, std::move(handler)); }
  void listenTeamChange(PushHandler handler) { addPushHandler(TeamBattleRules::kTeamChangePush, std::move(handler)); }
  void listenReceiveInvite(PushHandler handler) { addPushHandler(TeamBattleRules::kInvitePush, std::move(handler)); }

 private:
  void send(int operation, const Value& params, const ResponseCallback& done) {
    sendRequest(newRequest(operation, params, done), true);
  }
};
