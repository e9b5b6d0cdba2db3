#include "qel/battle/view/records/MainTLInterpreter.h"

#include "qel/battle/view/BattleMainMediator.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/hud/BattleTurns.h"

MainTLInterpreter::MainTLInterpreter(BattleViewContext* context)
    : TLInterpreter(context), _screen(context->get<BattleMainMediator>()) {}

std::span<const TLInterpreter::Handler> MainTLInterpreter::getHandlers() const {
  static constexpr Handler kHandlers[] = {
      on<&MainTLInterpreter::syncTime>(),
      on<&MainTLInterpreter::openFight>(),
      on<&MainTLInterpreter::showTurn>(),
      on<&MainTLInterpreter::finish>(),
  };
  return kHandlers;
}

void MainTLInterpreter::syncTime(const SyncTimeRecord& record) { _screen->syncTime(record.time, record.paused); }
void MainTLInterpreter::openFight(const GoFightingRecord&) { _screen->openFight(); }
void MainTLInterpreter::showTurn(const NewTurnRecord& record) { _screen->getTurns().begin(record); }
void MainTLInterpreter::finish(const FinishRecord& record) { _screen->onFinish(record); }
