#pragma once

#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/model/HeroShowData.h"

// Puts together what a screen shows of a hero: as they are if the player owns them, otherwise as they would be when
// they join.
class HeroProfiles : public HeroLookups {
 public:
  HeroShowData getHeroShowData(std::string_view heroId, std::string_view env = GameEnvType::kNormal,
                               bool withoutPos = false) const;
  HeroBasicData getHeroBasicData(std::string_view heroId, std::string_view env = GameEnvType::kNormal,
                                 bool ignoreCombat = false) const;
  HeroBasicData getHeroBaseConfigData(std::string_view heroId) const;
  std::optional<ShowBossData> getShowBossData(std::string_view heroId) const;
  // Returns the hero's attributes, kind to value. What a place in a team adds isn't counted.
  Value getAttrInfoByHeroId(std::string_view heroId, std::string_view env = GameEnvType::kNormal) const;
  // Returns the base attributes that the hero joins with, kind to value.
  Value getBaseAttrData(std::string_view heroId) const;
};
