#pragma once

#include "qel/gameplay/lobby/strong/model/BeStrongManager.h"
#include "vosk/Actor.h"

class ArenaSystem;
class Conditionkeeper;
class TowerSystem;

// Knows how the player can grow stronger.
class StrongSystem : public Actor {
 public:
  const std::vector<BeStrong>& getWays() const { return _manager->getBeStrongs(); }
  // Those that pay now.
  std::vector<BeStrong> getRecommendations() const;
  // None while the arena is locked.
  int64_t getArenaRamainTimes() const;
  // The floor that he stands on; 0 while the tower is locked or at rest.
  int getTowerIndex() const;

 protected:
  void userInject() override;

 private:
  Inject<ArenaSystem> _arenaSystem{this};
  Inject<Conditionkeeper> _conditions{this};
  Inject<TowerSystem> _towerSystem{this};
  Ref<BeStrongManager> _manager = make<BeStrongManager>();
};
