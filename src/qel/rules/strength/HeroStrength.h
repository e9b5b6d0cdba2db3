#pragma once

#include <string>
#include <utility>
#include <vector>

#include "qel/rules/attributes/HeroCombatFormula.h"
#include "qel/rules/effects/Effects.h"
#include "qel/rules/heroes/HeroPrototype.h"

// How far a hero has come.
struct HeroStanding {
  int level = 1, star = 1, quality = 10;
};

// What the sources have given to one hero, or to all of a player's heroes alike.
struct HeroGifts {
  std::vector<AttrEffect> effects;
  struct PassiveSkill {
    std::string id;
    int level = 1;
  };
  std::vector<PassiveSkill> passiveSkills;
  // In battle he uses the second skill in place of the first.
  std::vector<std::pair<std::string, std::string>> changedSkills;

  // These only for one hero.
  HeroCombatFormula::ExtraData combatFactors;
  int leastRarity = 0;
  // He counts as having at least these.
  int benefitLevel = 0, benefitQuality = 0;
};

// One owned hero within a `Strength`.
class HeroStrength {
 public:
  HeroStrength(const HeroPrototype& prototype, Value data);

  const std::string& getId() const { return _prototype->getId(); }
  const HeroPrototype& getPrototype() const { return *_prototype; }
  // His record in "develop.heroes".
  const Value& getData() const { return _data; }
  const HeroStanding& getOwnStanding() const { return _standing; }
  // With what others lend him.
  HeroStanding withBenefit(HeroStanding standing) const;
  int getRarity() const;

  const HeroGifts& getGifts() const { return _gifts; }
  // The effects for him alone.
  const std::vector<AttrEffect>& getAttrEffectCache() const { return _gifts.effects; }

 private:
  friend class Grants;

  const HeroPrototype* _prototype;
  Value _data;
  HeroStanding _standing;
  HeroGifts _gifts;
};
