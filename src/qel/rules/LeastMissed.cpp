#include "qel/rules/LeastMissed.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/equip/EquipGrowth.h"
#include "qel/rules/strength/Strength.h"
#include "qel/rules/teamGrowth/ImprintRules.h"

bool LeastMissed::mayPick(const EquipGrowth& piece) { return piece.badgeId.empty(); }

bool LeastMissed::mayPick(const SignetRecord& piece) {
  return !ImprintRules::isAlert(piece.level) && !ImprintRules::isRare(piece);
}

std::tuple<bool, int, int> LeastMissed::getWorth(const EquipGrowth& piece) {
  return {!mayPick(piece), piece.level, piece.star};
}

std::tuple<bool, int, int64_t> LeastMissed::getWorth(const SignetRecord& piece) {
  return {!piece.isExp(), piece.level, ImprintRules::getYield(piece)};
}

LeastMissed::SpareFragments LeastMissed::splitFragments(const Strength& strength, std::string_view heroId,
                                                        int64_t held) {
  const HeroStrength* hero = strength.findHero(heroId);
  if (!hero) return {};
  int64_t needed = 0;
  for (int star = hero->getOwnStanding().star; star < DataReader::getConfigValue("Hero_Maxstar").asInt(); ++star)
    needed += hero->getPrototype().getStarCostFragByStar(star);
  return {.unneeded = std::max<int64_t>(0, held - needed), .needed = std::min(held, needed)};
}
