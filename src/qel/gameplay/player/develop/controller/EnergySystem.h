#pragma once

#include "vosk/Actor.h"

class DevelopSystem;

// The energy of battles.
class EnergySystem : public Actor {
 public:
  // With which the player begins a battle, in points; from a `StageEnergy` {`base`, `baseGrow`}.
  double getBasePower(const Value& energy, std::string_view env) const;

 private:
  Inject<DevelopSystem> _developSystem{this};
};
