#pragma once

#include <string>

#include "qel/battle/session/StageBattleSession.h"
#include "qel/battle/view/BattleDelegate.h"

class StageSystem;

// One fight at a stage point: tells the server how it ended and opens the result once both the fight has been
// shown and the server has answered.
class StageBattle : public BattleDelegate {
 public:
  StageBattle(StageSystem* system, std::string pointId, const Ref<StageBattleSession>& session, bool isSettled);

  void onGainFinishData(BattleMainMediator& sender, const FinishRecord& finish) override;
  void onBattleFinished(BattleMainMediator& sender, const FinishRecord& finish) override;
  void onLeavingBattle(BattleMainMediator& sender) override;
  void tryLeaving(BattleMainMediator& sender, LeaveAnswer answer) override;
  void onChangeSpeedLevel(BattleMainMediator& sender, const std::string& level) override;
  void onAMStateChanged(BattleMainMediator& sender, bool isAuto) override;

 private:
  void showResult();
  // The three who did most, the best first.
  Value findBestFighters() const;

  WeakRef<StageSystem> _system;
  std::string _pointId;
  Ref<StageBattleSession> _session;
  bool _isSettled;
  bool _isShown = false, _isAnswered = false, _hasWon = false;
  Value _rewards = Value::list();
};
