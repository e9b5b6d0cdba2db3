/*
 * Combines what a hero record says with what the sources grant: the stored standing is kept as it
 * is, and the gifts only raise the results that the methods return.
 */
#include "qel/rules/strength/HeroStrength.h"

#include <algorithm>

// `_standing` is read from `_data`, not from the moved parameter, so `_data` must stay declared
// before it.
HeroStrength::HeroStrength(const HeroPrototype& prototype, Value data)
    : _prototype(&prototype),
      _data(std::move(data)),
      _standing{_data["level"].asInt32(1), _data["star"].asInt32(prototype.getConfig()["BaseStar"].asInt32()),
                _data["quality"].asInt32(prototype.getConfig()["BaseQuality"].asInt32())} {}

HeroStanding HeroStrength::withBenefit(HeroStanding standing) const {
  standing.level = std::max(standing.level, _gifts.benefitLevel);
  standing.quality = std::max(standing.quality, _gifts.benefitQuality);
  return standing;
}

int HeroStrength::getRarity() const { return std::max(_prototype->getRarity(), _gifts.leastRarity); }
