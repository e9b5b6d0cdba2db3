#include "qel/battle/view/records/TLInterpreter.h"

#include "qel/battle/view/records/BattleInterpreter.h"

void TLInterpreter::doAction(std::string_view event, const Value& data) {
  for (const Handler& handler : getHandlers())
    if (handler.event == event) return handler.run(*this, data);
}

TLInterpreter* TLInterpreter::getTLInterpreterById(const std::string& id) const {
  return _interpreter ? _interpreter->getTLInterpreterById(id) : nullptr;
}
