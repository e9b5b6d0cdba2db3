#pragma once

#include "vosk/Actor.h"

class BagSystem;
class DevelopSystem;
class HeroCombatRise;
class HeroLookups;
class HeroService;
class SystemKeeper;

// Base of the Systems of a hero's long goals.
class GrowthSystem : public Actor {
 protected:
  std::string getRid() const;
  // True the first time that this device is asked for the key.
  static bool takeOnce(const std::string& key);

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroCombatRise> _combatRise{this};
  Inject<HeroService> _service{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<SystemKeeper> _systemKeeper{this};
};
