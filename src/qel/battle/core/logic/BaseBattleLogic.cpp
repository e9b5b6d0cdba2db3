/*
 * Finds players and operations by name and takes an input through three tests: the operation needs
 * a processor, the player must be registered, and the check must return an empty reason. The
 * handler runs after all three have passed, and each path answers the input's callback once. Both
 * lists are searched from the front, so of two entries with the same name the one registered first
 * wins.
 */
#include "qel/battle/core/logic/BaseBattleLogic.h"

#include <algorithm>

#include "qel/battle/core/players/BattlePlayer.h"

BattlePlayer* BaseBattleLogic::getPlayerById(Name id) const {
  for (BattlePlayer* player : _registeredPlayers)
    if (player->getName() == id) return player;
  return nullptr;
}

const BaseBattleLogic::Processor* BaseBattleLogic::findProcessor(Name operation) const {
  for (const Processor& processor : _processors)
    if (processor.operation == operation) return &processor;
  return nullptr;
}

bool BaseBattleLogic::knowsOperation(std::string_view operation) const {
  return std::ranges::any_of(_processors, [&](const Processor& one) { return one.operation.text() == operation; });
}

bool BaseBattleLogic::isPlayerOperationEnabled(Name playerId, Name operation, const OperationArgs& args) const {
  const Processor* processor = findProcessor(operation);
  // This comes before the player lookup, so an operation without a check counts as enabled even
  // for an unknown player.
  if (!processor || !processor->check) return true;
  BattlePlayer* player = getPlayerById(playerId);
  return player && (this->*processor->check)(*player, args).empty();
}

void BaseBattleLogic::handleInputMessage(const BattleInput& input) {
  const Processor* processor = findProcessor(input.operation);
  if (!processor) return input.callback(false, "NoResponder");
  // In a battle of two clients, each also gets the other's inputs. Both reject an unknown player, so the battles stay
  // the same.
  BattlePlayer* player = getPlayerById(input.player);
  if (!player) return input.callback(false, "OpDisabled");
  // The check is asked at the moment of execution, so the handler can rely on its conditions even
  // if nobody called `isPlayerOperationEnabled` before.
  const Name problem = processor->check ? (this->*processor->check)(*player, input.args) : Name();
  if (!problem.empty()) return input.callback(false, problem.text());
  (this->*processor->handler)(*player, input.args);
  input.callback(true, {});
}
