#pragma once

#include "qel/gameplay/lobby/strong/model/BeStrongManager.h"
#include "vosk/Actor.h"

class ArenaSystem;
class Conditionkeeper;
class StudyGroupSystem;
class TowerSystem;

// Finds ways in which the player can grow stronger.
class StrongSystem : public Actor {
 public:
  // Return the ways that are open to the player, and those that are recommended just now.
  std::vector<BeStrong> getWays() { return listOpen(_manager->getBeStrongs()); }
  std::vector<BeStrong> getRecommendations() { return listOpen(_manager->getBeStrongsRecommend()); }
  // Returns the link to where the entry leads. If the entry's condition is met by a hero, the link opens that hero.
  std::string getLink(const BeStrong& entry) const;
  // Returns how many challenges the player has left in the arena; 0 while the arena is locked.
  int64_t getArenaRamainTimes() const;
  // Returns the player's present floor of the tower; 0 if there is none or the tower is locked.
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
