#pragma once

#include "foundation/Callback.h"
#include "foundation/Value.h"
#include "qel/base/server/Request.h"
#include "qel/base/server/Service.h"
#include "qel/rules/wof/WOFKinds.h"

class WOFService : public Service {
 public:
  using PushHandler = Callback<void(int, const Value&)>;

  void requestEnterGame(const Value& params, ResponseCallback done) { ask(42701, params, done); }
  void requestMapRange(const Value& params, ResponseCallback done, bool noWaiting) {
    ask(42702, params, done, noWaiting);
  }
  void requestEmbattle(const Value& params, ResponseCallback done) { ask(42703, params, done); }
  void requestTeamCure(const Value& params, ResponseCallback done) { ask(42704, params, done); }
  void requestTeamCureAtOnce(const Value& params, ResponseCallback done) { ask(42705, params, done); }
  void requestSettleRes() { ask(42706, {}, {}, true); }
  void requestExpedite(const Value& params, ResponseCallback done) { ask(42707, params, done); }
  void requestExploreGrid(const Value& params, ResponseCallback done) { ask(42708, params, done); }
  void requestDispatch(const Value& params, ResponseCallback done) { ask(42709, params, done); }
  void requestGiveUpGrid(const Value& params, ResponseCallback done) { ask(42710, params, done); }
  void requestUnlockArea(const Value& params, ResponseCallback done) { ask(42711, params, done); }
  void requestUnlockRange(const Value& params, ResponseCallback done) { ask(42712, params, done); }
  void requestBattleReport(const Value& params, ResponseCallback done) { ask(42713, params, done); }
  void requestCancelSchedule(const Value& params, ResponseCallback done) { ask(42714, params, done); }
  void requestSpeedUpSchedule(const Value& params, ResponseCallback done) { ask(42715, params, done); }
  void requestBattleReplay(const Value& params, ResponseCallback done) { ask(42716, params, done); }
  void requestBuildFort(const Value& params, ResponseCallback done) { ask(42717, params, done); }
  void requestTeamSwitch(const Value& params, ResponseCallback done) { ask(42718, params, done); }
  void requestTechUpgrade(const Value& params, ResponseCallback done) { ask(42719, params, done); }

  void listenWOFPlayerDiff(PushHandler handler) { addPushHandler(WOFPush::kPlayerDiff, handler); }
  void listenCellsChangeDiff(PushHandler handler) { addPushHandler(WOFPush::kCellsChange, handler); }
  void listenUnlockInfo(PushHandler handler) { addPushHandler(WOFPush::kUnlockInfo, handler); }
  void listenWOFCommonErrorMsg(PushHandler handler) { addPushHandler(WOFPush::kCommonError, handler); }

 private:
  void ask(int operation, const Value& params, ResponseCallback done, bool noWaiting = false) {
    sendRequest(newRequest(operation, params, std::move(done)), !noWaiting);
  }
};
