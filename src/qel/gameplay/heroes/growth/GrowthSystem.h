#pragma once

#include "vosk/Actor.h"

class BagSystem;
class DevelopSystem;
class HeroCombatRise;
class HeroLookups;
class HeroService;
class SystemKeeper;

// The base of the Systems for a hero's long goals, such as refining and awakening.
class GrowthSystem : public Actor {
 protected:
  std::string getRid() const;
  // Returns true the first time that it is called with the key on this device.
  static bool takeOnce(const std::string& key);

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroCombatRise> _combatRise{this};
  Inject<HeroService> _service{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<SystemKeeper> _systemKeeper{this};
};
