#include "qel/battle/view/records/EnvironmentTLInterpreter.h"

std::span<const TLInterpreter::Handler> EnvironmentTLInterpreter::getHandlers() const {
  static constexpr Handler kHandlers[] = {on<&EnvironmentTLInterpreter::forwardEffects>()};
  return kHandlers;
}

void EnvironmentTLInterpreter::forwardEffects(const ActEfftRecord& record) {
  for (const Value& effect : record.evts.items())
    if (TLInterpreter* target = getTLInterpreterById(effect[0].asText())) target->doAction(effect[1].text(), effect[2]);
}
