#pragma once

#include "qel/battle/core/attributes/HealthComponent.h"
#include "qel/battle/core/basics/Name.h"
#include "qel/battle/core/logic/BattleSubSystem.h"

class BattleFighter;
struct CureRecord;
struct HurtRecord;

// Every change of a unit's health goes through here: damage with immunity, shields, extra lives and
// revival, healing, reflection and absorption.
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
  // The actor is null for periodic damage, the work id 0 outside a skill run.
  HurtRecord performHealthDamage(BattleFighter* actor, BattleFighter& target, const HealthDamage& damage, int workId);
  CureRecord performHealthRecovery(BattleFighter* actor, BattleFighter& target, double recovery, bool crit, int workId);
  // After `actor` hurt `target`: part of it comes back to the actor, as damage and as health.
  void performReflection(BattleFighter& actor, BattleFighter& target, double rawDamage, int workId);
  void performAbsorption(BattleFighter& actor, BattleFighter& target, double rawDamage, int workId);

  // The items that fall at the unit's present health.
  void dropItems(BattleFighter& unit);

  // A run takes at most one extra life of a unit; it is forgotten when the run has ended.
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
