#pragma once

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/session/trial/TrialCast.h"

class ISkillWatcher;

// One fight of a trial, played for both sides as a series of scenes. It wounds, kills and revives fighters as the
// scenes need it. Only the battle's state decides what it does, so the fight is the same with and without a recorder.
class TrialFight {
 public:
  TrialFight(const TrialCast& cast, const TrialPlan& plan, ISkillWatcher& watcher, BattleRecorder* recorder);

  // Returns false if the fight got stuck, because something that should have ended didn't.
  bool play();
  uint64_t getChecksum() const { return _simulator.getChecksum(); }

 private:
  // The scenes, in the order in which they are played.
  void open();
  void letEverybodyAct();
  void pressOwner();
  void bringSubstitutes();
  void leaveOwnerAlone();
  void reviveOwner();
  void close();

  // The methods that take a fighter do nothing if it is null, dead or not on the field.
  void useAllSkills(BattleFighter* fighter);
  void use(BattleFighter* fighter, Name operation);
  void fell(BattleFighter* fighter);
  void wound(BattleFighter* fighter, double hpRatio);
  void mark(BattleFighter* fighter, const BuffConfig& buff);
  void bringSubstitute(Side side, int cell);
  void aimAt(const BattleFighter* fighter);

  // Sends the operation once a frame until the battle accepts it or `isPossible` returns false.
  void insist(Side side, Name operation, const OperationArgs& args, const Callback<bool()>& isPossible);
  void waitUntil(const Callback<bool()>& isReady);
  void waitForCalm();
  void wait(int ms);

  BattleFighter* owner();
  // Returns the side's first standing fighter who isn't the owner, or null if there is none.
  BattleFighter* firstOf(Side side);
  Units standing(Side side);
  BattleContext& context() { return _simulator.getLogic().getContext(); }

  const TrialCast& _cast;
  const TrialPlan& _plan;
  const Side _ownSide, _enemySide;
  BattleSimulator _simulator;
  bool _isStuck = false;
};
