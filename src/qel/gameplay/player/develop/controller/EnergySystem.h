#pragma once

#include "vosk/Actor.h"

class DevelopSystem;

// The energy that players spend within a battle. What stages cost is another one, `Energy`.
class EnergySystem : public Actor {
 public:
  // Returns the energy, in points, with which the player begins a battle in the environment `env`. `energy` is the
  // battle's `StageEnergy` {`base`, `baseGrow`}.
  double getBasePower(const Value& energy, std::string_view env) const;

 private:
  Inject<DevelopSystem> _developSystem{this};
};
