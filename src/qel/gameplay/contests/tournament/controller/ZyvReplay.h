#pragma once

#include "qel/gameplay/shared/battle/BattleReplay.h"

// The replay of a tournament battle: the fight, then both sides' numbers, then a popup that says whether it was won.
class ZyvReplay : public BattleReplay {
 public:
  // Returns false, and shows nothing, if the battle has no records or is of an unknown kind. A player who didn't fight
  // in it watches from the attacker's side.
  static bool start(Injectable& system, const Value& battleData, std::string mainPlayerId, const Value& record);

  ZyvReplay(Injectable& system, ReplayPlan plan, Value record)
      : BattleReplay(system, std::move(plan), 0), _record(std::move(record)) {}

  void onLeavingBattle(BattleMainMediator& sender) override;
  void showResult(BattleMainMediator& sender) override;

 private:
  Value _record;
};
