#pragma once

#include "qel/battle/view/records/TLInterpreter.h"

class BattleMainMediator;

// Shows the battle's main timeline: the clock, the turns, and the end.
class MainTLInterpreter : public TLInterpreter {
 public:
  explicit MainTLInterpreter(BattleViewContext* context);

 protected:
  std::span<const Handler> getHandlers() const override;

 private:
  void syncTime(const SyncTimeRecord& record);
  void openFight(const GoFightingRecord& record);
  void showTurn(const NewTurnRecord& record);
  void finish(const FinishRecord& record);

  BattleMainMediator* _screen;
};
