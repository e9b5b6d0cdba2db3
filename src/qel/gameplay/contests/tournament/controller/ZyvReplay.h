#pragma once

#include "qel/gameplay/shared/battle/BattleReplay.h"

// A tournament battle on the battle scene: the fight, both sides' numbers, then win or loss.
class ZyvReplay : public BattleReplay {
 public:
  // False, and nothing is shown, without records or for an unknown kind of battle. Who didn't fight in it watches from
  // the attacker's side.
  static bool start(Injectable& system, const Value& battleData, std::string mainPlayerId, const Value& record);

  ZyvReplay(Injectable& system, ReplayPlan plan, Value record)
      : BattleReplay(system, std::move(plan), 0), _record(std::move(record)) {}

  void onLeavingBattle(BattleMainMediator& sender) override;
  void showResult(BattleMainMediator& sender) override;

 private:
  Value _record;
};
