#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "qel/battle/core/basics/BattleTypes.h"
#include "qel/battle/core/basics/SmallList.h"
#include "qel/battle/core/logic/BattleSubSystem.h"

class BattleFighter;
class BattlePlayer;
struct FighterData;

// Brings fighters onto the field and takes them off: waves, substitutes, deaths, revivals, flight.
class FormationSystem : public BattleSubSystem {
 public:
  using BattleSubSystem::BattleSubSystem;

  void spawnNextWave(BattlePlayer& player);
  // Null when there is no place for it.
  BattleFighter* spawnSubstitute(BattlePlayer& player, const FighterData& data, int cellNo);

  // After each skill run: units without health die. They stand on their cell until `removeTheDead`.
  void excludeDeadFighters();
  // Those who won't come back leave their cells.
  void removeTheDead();
  // Brings back who is due; gives whether there was anybody.
  bool arouseRevivingFighters();

  // Nobody of the side stands on the field or will come back.
  bool isWiped(Side side) const { return _standing[side] == 0; }

  // The unit leaves the field over that time.
  void flee(BattleFighter& unit, int ms, int workId);
  void update();

 private:
  // On the first empty cell when the wanted one is none.
  BattleFighter* spawn(BattlePlayer& player, const FighterData& data, int cellNo, const char* how);
  void announceSpawned(BattlePlayer& player, std::span<BattleFighter* const> units);

  struct Fleeing {
    BattleFighter* unit;
    int64_t leavesAt;  // logic time
  };
  int _standing[2] = {0, 0};  // the reviving included
  SmallList<BattleFighter*, 12> _dead, _reviving;
  SmallList<Fleeing, 4> _fleeing;
};
