/*
 * Passes a player's operation either to the director, for the server, or straight into the
 * simulation.
 */
#include "qel/battle/interactor/RTPVPPlayerController.h"

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/interactor/RTPVPBattleDirector.h"

bool RTPVPPlayerController::sendOpCommand(Name operation, const OperationArgs& args, OperationCallback callback) {
  // False if the director has no released frame to count from, as before `start`.
  return _director.sendMessage(operation, args, std::move(callback));
}

bool RTPVPPlayerController::runCommand(Name operation, const OperationArgs& args, OperationCallback callback) {
  _director.getBattleSimulator()->getInputManager().appendInput(_player, operation, args, std::move(callback));
  return true;
}
