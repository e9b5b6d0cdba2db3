#pragma once

#include "qel/gameplay/strong/model/BeStrongManager.h"
#include "vosk/Actor.h"

class Conditionkeeper;

// Knows how the player can grow stronger.
class StrongSystem : public Actor {
 public:
  const std::vector<BeStrong>& getWays() const { return _manager->getBeStrongs(); }
  // Those that pay now.
  std::vector<BeStrong> getRecommendations() const;

 private:
  Inject<Conditionkeeper> _conditions{this};
  Ref<BeStrongManager> _manager = make<BeStrongManager>();
};
