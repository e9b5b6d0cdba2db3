#pragma once

#include "qel/battle/core/attributes/HealthComponent.h"
#include "qel/battle/core/basics/Name.h"
#include "qel/battle/core/logic/BattleSubSystem.h"

class BattleFighter;
struct CureRecord;
struct HurtRecord;

// All damage and healing of units goes through here, with immunity, shields, extra lives, revival, reflection and
// absorption.
class HealthSystem : public BattleSubSystem {
 public:
  using BattleSubSystem::BattleSubSystem;
  static constexpr double kMayKill = -1;

  struct HealthDamage {
    double val = 0;
    bool crit = false, block = false;
    double lowerLimit = kMayKill;  // the least health that the hit leaves
    bool ignoresShield = false;
    Name reason = {};
  };
  // `actor` is null for the damage and healing of buffs and environments. `workId` is the id of the skill run, or 0
  // outside of one.
  HurtRecord performHealthDamage(BattleFighter* actor, BattleFighter& target, const HealthDamage& damage, int workId);
  CureRecord performHealthRecovery(BattleFighter* actor, BattleFighter& target, double recovery, bool crit, int workId);
  // Called after `actor` has hurt `target`. A part of the damage comes back to the actor: as damage if the target
  // reflects, and as health if the actor absorbs.
  void performReflection(BattleFighter& actor, BattleFighter& target, double rawDamage, int workId);
  void performAbsorption(BattleFighter& actor, BattleFighter& target, double rawDamage, int workId);

  // Drops the unit's items that are due at its present health.
  void dropItems(BattleFighter& unit);

  // A skill run uses up at most one extra life of a unit. Call this when the run has ended, to forget that it did.
  void clearExtraLifeConsumingFlag(BattleFighter& unit, int workId);

 private:
  bool hasConsumedExtraLife(const BattleFighter& unit, int workId) const;
  bool consumeUnitExtraLife(BattleFighter& unit, int workId);
  bool isFinalHit(const BattleFighter& target) const;

  struct Deathless {
    const BattleFighter* unit;
    int workId;
  };
  SmallList<Deathless, 8> _deathless;
};
