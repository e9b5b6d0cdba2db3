#pragma once

#include "foundation/Value.h"
#include "qel/battle/core/logic/BattleEvent.h"

struct BattleContext;

// The base class of battle statistics. The battle calls these methods when something happens that may be counted.
class IBattleStatist {
 public:
  virtual ~IBattleStatist() = default;
  virtual void willStartBattle(BattleContext&) {}
  virtual void didFinishBattle(const FinishRecord&) {}

  virtual void onGoFighting(int64_t /*time*/) {}
  virtual void onUnitSpawned(BattlePlayer&, BattleFighter&) {}
  virtual void onUnitDied(BattlePlayer&, BattleFighter&) {}
  virtual void onUnitLeft(BattlePlayer&, BattleFighter&) {}
  virtual void onUnitRevived(BattlePlayer&, BattleFighter&) {}
  virtual void onEntityHurt(BattleFighter* /*actor*/, BattleFighter& /*target*/, const HurtRecord&) {}
  virtual void onEntityCure(BattleFighter* /*actor*/, BattleFighter& /*target*/, const CureRecord&) {}
  // Called with the player when a combo begins, and with null when it ends.
  virtual void onCombo(BattlePlayer*) {}
  virtual void onComboSkill(BattlePlayer&, const std::string& /*ruleId*/) {}
  virtual void onConsumeEnergy(BattlePlayer&, double /*cost*/) {}
  virtual void onExertUnique(BattlePlayer&) {}
  virtual void onGetSpoils(BattlePlayer&, const Value& /*items*/) {}
  virtual void onNewTurn(int /*round*/) {}
  virtual void onAuto(bool /*isAuto*/) {}
};

// Statistics with a summary, which is made when it is first asked for and then kept. With `isForced` it is made anew.
class BaseBattleStatist : public IBattleStatist {
 public:
  void willStartBattle(BattleContext& context) override;
  const Value& getSummary(bool isForced = false);

 protected:
  virtual Value summarize() { return {}; }
  BattleContext* _context = nullptr;

 private:
  Value _summary;
  bool _hasSummary = false;
};
