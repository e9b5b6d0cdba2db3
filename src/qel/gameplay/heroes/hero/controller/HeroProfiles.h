#pragma once

#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/model/HeroShowData.h"

// Puts together what a screen shows of a hero: as he is, or as he would join.
class HeroProfiles : public HeroLookups {
 public:
  HeroShowData getHeroShowData(std::string_view heroId, std::string_view env = GameEnvType::kNormal,
                               bool withoutPos = false) const;
  HeroBasicData getHeroBasicData(std::string_view heroId, std::string_view env = GameEnvType::kNormal,
                                 bool ignoreCombat = false) const;
  HeroBasicData getHeroBaseConfigData(std::string_view heroId) const;
  std::optional<ShowBossData> getShowBossData(std::string_view heroId) const;
  // Attribute kind to value.
  Value getAttrInfoByHeroId(std::string_view heroId, std::string_view env = GameEnvType::kNormal) const;
  Value getBaseAttrData(std::string_view heroId) const;
};
