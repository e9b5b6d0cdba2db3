/*
 * Creates a player's controller from the simulator's input manager and the player's name, or
 * returns null when there is no session.
 */
#include "qel/battle/interactor/LocalBattleDirector.h"

#include "qel/battle/core/BattleSimulator.h"
#include "qel/battle/core/players/BattlePlayerController.h"

std::unique_ptr<BattlePlayerController> LocalBattleDirector::createPlayerController(const BattlePlayer& player) {
  BattleSimulator* simulator = getBattleSimulator();
  if (!simulator) return nullptr;
  return std::make_unique<LocalPlayerController>(simulator->getInputManager(), player.getName());
}
