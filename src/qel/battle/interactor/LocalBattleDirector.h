#pragma once

#include "qel/battle/interactor/BattleDirector.h"

// A battle on this device alone, or the replay of one.
class LocalBattleDirector : public BattleDirector {
 public:
  std::unique_ptr<BattlePlayerController> createPlayerController(const BattlePlayer& player) override;
};
