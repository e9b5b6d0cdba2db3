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
  // Returns null if the side has no free cell.
  BattleFighter* spawnSubstitute(BattlePlayer& player, const FighterData& data, int cellNo);

  // Called after each skill run. Units without health die, but they stay on their cells until `removeTheDead`.
  void excludeDeadFighters();
  // Takes the dead off the field, except those that will be revived.
  void removeTheDead();
  // Revives all units that wait for it. Returns false if there were none.
  bool arouseRevivingFighters();

  // True if nobody of the side is alive on the field and nobody will be revived. The dead may still stand on their
  // cells.
  bool isWiped(Side side) const { return _standing[side] == 0; }

  // Makes the unit unreachable at once, and takes it off the field after `ms`. Meanwhile, the scene shows it running
  // away.
  void flee(BattleFighter& unit, int ms, int workId);
  void update();

 private:
  // Puts a new fighter on the wanted cell, or on the first empty one if that is taken. Returns null if there is none.
  BattleFighter* spawn(BattlePlayer& player, const FighterData& data, int cellNo, const char* how);
  void announceSpawned(BattlePlayer& player, std::span<BattleFighter* const> units);

  struct Fleeing {
    BattleFighter* unit;
    int64_t leavesAt;  // logic time
  };
  int _standing[2] = {0, 0};  // fighters by side, including those that will be revived
  SmallList<BattleFighter*, 12> _dead, _reviving;
  SmallList<Fleeing, 4> _fleeing;
};
