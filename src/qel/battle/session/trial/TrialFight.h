#pragma once

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/session/trial/TrialCast.h"

class ISkillWatcher;

// One fight of a trial, played for both sides as a row of scenes. It wounds, fells and revives as the scenes need, by
// the battle's state alone, so that it goes the same way with and without a recorder.
class TrialFight {
 public:
  TrialFight(const TrialCast& cast, const TrialPlan& plan, ISkillWatcher& watcher, BattleRecorder* recorder);

  // False when something that should have ended didn't.
  bool play();
  uint64_t getChecksum() const { return _simulator.getChecksum(); }

 private:
  // The scenes, in their order.
  void open();
  void letEverybodyAct();
  void pressOwner();
  void bringSubstitutes();
  void leaveOwnerAlone();
  void reviveOwner();
  void close();

  // Each does nothing for somebody who isn't on the field.
  void useAllSkills(BattleFighter* fighter);
  void use(BattleFighter* fighter, Name operation);
  void fell(BattleFighter* fighter);
  void wound(BattleFighter* fighter, double hpRatio);
  void mark(BattleFighter* fighter, const BuffConfig& buff);
  void bringSubstitute(Side side, int cell);
  void aimAt(const BattleFighter* fighter);

  // Once a frame, until it is accepted or `isPossible` says no more.
  void insist(Side side, Name operation, const OperationArgs& args, const Callback<bool()>& isPossible);
  void waitUntil(const Callback<bool()>& isReady);
  void waitForCalm();
  void wait(int ms);

  BattleFighter* owner();
  // Somebody other than the owner.
  BattleFighter* firstOf(Side side);
  Units standing(Side side);
  BattleContext& context() { return _simulator.getLogic().getContext(); }

  const TrialCast& _cast;
  const TrialPlan& _plan;
  const Side _ownSide, _enemySide;
  BattleSimulator _simulator;
  bool _isStuck = false;
};
