#pragma once

#include "qel/battle/core/records/BattleRecords.h"
#include "vosk/Injectable.h"

class BattleMainMediator;

// What the player sees of a fight that is over, until the mode shows its result.
class BattleEnding : public Injectable {
 public:
  explicit BattleEnding(BattleMainMediator* screen) : _screen(screen) {}
  void show(const FinishRecord& record);

 private:
  void announce();
  void cheer();
  void handOver();
  // Shows a button that leaves the battle, in case no result has come.
  void offerWayOut();

  // The battle screen. It owns this object, so the pointer stays valid.
  BattleMainMediator* _screen;
  FinishRecord _finish;
};
