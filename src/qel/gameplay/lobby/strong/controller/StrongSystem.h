#pragma once

#include "qel/gameplay/lobby/strong/model/BeStrongManager.h"
#include "vosk/Actor.h"

class ArenaSystem;
class Conditionkeeper;
class StudyGroupSystem;
class TowerSystem;

// Knows how the player can grow stronger.
class StrongSystem : public Actor {
 public:
  // Those that are open to him; and those that pay now.
  std::vector<BeStrong> getWays() { return listOpen(_manager->getBeStrongs()); }
  std::vector<BeStrong> getRecommendations() { return listOpen(_manager->getBeStrongsRecommend()); }
  // To the hero for whom it pays, where it pays for one.
  std::string getLink(const BeStrong& entry) const;
  // None while the arena is locked.
  int64_t getArenaRamainTimes() const;
  // The floor that he stands on; 0 while the tower is locked or at rest.
  int getTowerIndex() const;

 protected:
  void userInject() override;

 private:
  std::vector<BeStrong> listOpen(const std::vector<BeStrong>& entries);

  Inject<ArenaSystem> _arenaSystem{this};
  Inject<Conditionkeeper> _conditions{this};
  Inject<StudyGroupSystem> _studyGroup{this};
  Inject<TowerSystem> _towerSystem{this};
  Ref<BeStrongManager> _manager = make<BeStrongManager>();
};
