#pragma once

#include "qel/battle/interactor/BattleDirector.h"

// Runs a battle on this device alone, or the replay of a battle.
class LocalBattleDirector : public BattleDirector {
 public:
  std::unique_ptr<BattlePlayerController> createPlayerController(const BattlePlayer& player) override;
};
