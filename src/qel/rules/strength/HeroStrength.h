#pragma once

#include <string>
#include <utility>
#include <vector>

#include "qel/rules/attributes/HeroCombatFormula.h"
#include "qel/rules/effects/Effects.h"
#include "qel/rules/heroes/HeroPrototype.h"

// How far a hero has been raised.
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
  // Pairs of skills: in battle the hero uses the second in place of the first.
  std::vector<std::pair<std::string, std::string>> changedSkills;

  // The following fields are used for a single hero only.
  HeroCombatFormula::ExtraData combatFactors;
  int leastRarity = 0;
  // The level and quality that the hero counts as having, at least.
  int benefitLevel = 0, benefitQuality = 0;
};

// One owned hero within a `Strength`.
class HeroStrength {
 public:
  HeroStrength(const HeroPrototype& prototype, Value data);

  const std::string& getId() const { return _prototype->getId(); }
  const HeroPrototype& getPrototype() const { return *_prototype; }
  // The hero's record in "develop.heroes".
  const Value& getData() const { return _data; }
  const HeroStanding& getOwnStanding() const { return _standing; }
  // Returns the standing, with the level and quality that the sources give the hero where they are better.
  HeroStanding withBenefit(HeroStanding standing) const;
  int getRarity() const;

  const HeroGifts& getGifts() const { return _gifts; }
  // The attribute effects that count for this hero alone.
  const std::vector<AttrEffect>& getAttrEffectCache() const { return _gifts.effects; }

 private:
  friend class Grants;

  const HeroPrototype* _prototype;
  Value _data;
  HeroStanding _standing;
  HeroGifts _gifts;
};
