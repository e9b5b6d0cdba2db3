#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "qel/battle/core/BattleSubSystem.h"
#include "qel/battle/core/SmallList.h"

class BattleFighter;
class BattlePlayer;
struct FighterData;

// Brings fighters onto the field and takes them off: waves, substitutes, deaths, revivals, flight.
class FormationSystem : public BattleSubSystem {
 public:
  using BattleSubSystem::BattleSubSystem;

  void spawnNextWave(BattlePlayer& player);
  BattleFighter& spawnSubstitute(BattlePlayer& player, const FighterData& data, int cellNo);

  // After each skill run: units without health die. They stand on their cell until `removeTheDead`.
  void excludeDeadFighters();
  // Those who won't come back leave their cells.
  void removeTheDead();
  // Brings back who is due; gives whether there was anybody.
  bool arouseRevivingFighters();

  // The unit leaves the field over that time.
  void flee(BattleFighter& unit, int ms);
  void update();

 private:
  void announceSpawned(BattlePlayer& player, std::span<BattleFighter* const> units, const char* how);

  struct Fleeing {
    BattleFighter* unit;
    int64_t leavesAt;  // logic time
  };
  SmallList<BattleFighter*, 12> _dead, _reviving;
  SmallList<Fleeing, 4> _fleeing;
};
