/*
 * Decides which potentials of a hero are open and how they are charged with other heroes' pieces.
 * Positions start at 1, while the lists in the tables start at 0. `getPieceEnergy` gives the worth
 * of a piece, `feed` turns energy into levels, and `getEnergyToTop` tells how much is still
 * missing.
 */
#include "qel/rules/growth/PotentialRules.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/strength/Strength.h"

const Value& PotentialRules::getConfig(const HeroPrototype& prototype, int position) {
  return DataReader::getRecordById("HeroPotential", prototype.getConfig()["Potential"][position - 1]);
}

int PotentialRules::count(const HeroPrototype& prototype) {
  return static_cast<int>(prototype.getConfig()["Potential"].size());
}

int PotentialRules::getLockIndex(const HeroPrototype& prototype, int star) {
  // The search ends at the first position that needs more stars. For `OpenStar` 1, 3 and 5, a hero
  // with 4 stars gets 3; if all are open, the result is one past the last position.
  int position = 1;
  while (position <= count(prototype) && getConfig(prototype, position)["OpenStar"].asInt() <= star) ++position;
  return position;
}

bool PotentialRules::isInTurn(const HeroPrototype& prototype, const Value& hero, int position) {
  if (position < 1 || position >= getLockIndex(prototype, hero["star"].asInt32())) return false;
  // A record without `OpenStatus` counts as open; only an explicit 0 closes it.
  if (getConfig(prototype, position)["OpenStatus"].asInt(1) == 0) return false;
  // From the second position on, the one before must already be on in the player's data.
  return position == 1 || hero["potentials"][getConfig(prototype, position - 1)["Id"].text()]["status"].isOn();
}

int64_t PotentialRules::measure(const Value& hero, std::string_view name) {
  // Two names stand for values that aren't plain fields of the hero: the inner page, and the sum
  // of all skill levels.
  if (name == "innerPage") return hero["innerAttr"]["page"].asInt();
  if (name != "skillLevels") return hero[name].asInt();
  int64_t sum = 0;
  for (const auto& [slotId, skill] : hero["skills"].entries()) sum += skill["level"].asInt();
  return sum;
}

double PotentialRules::getCombatFactor(int position) {
  return DataReader::getConfigValue("BV_PotentialBreak")[position - 1].asNumber();
}

std::string_view PotentialRules::getDonorFlag(const HeroPrototype& prototype) {
  const Value& sect = prototype.getConfig()["SectType"];
  // Sects in this list take the common flag "HERO" instead of their own.
  return std::ranges::count(DataReader::getConfigValue("School_Buff_Zhongli").items(), sect) > 0 ? "HERO" : sect.text();
}

int64_t PotentialRules::getPieceEnergy(const Strength& strength, const HeroPrototype& prototype,
                                       std::string_view itemId) {
  for (const auto& [id, config] : DataReader::getDataTable("HeroBase").entries()) {
    // The hero's own record is passed over, so its own pieces give 0 unless another hero has the
    // same item.
    if (config["ItemId"].text() != itemId || id == prototype.getId()) continue;
    const HeroPrototype& donor = *HeroPrototype::find(id);
    if (!donor.getFlagMap().contains(getDonorFlag(prototype))) return 0;
    const HeroStrength* owned = strength.findHero(id);
    // A hero that the player owns counts with its present rarity, not that of its prototype.
    const int rarity = owned ? owned->getRarity() : donor.getRarity();
    return DataReader::getConfigValue("HeroPotential_Energy")[std::to_string(rarity)].asInt();
  }
  return 0;
}

PotentialRules::Charge PotentialRules::feed(const Value& config, Charge before, int64_t gained) {
  const int top = config["MaxLevel"].asInt32();
  Charge charge{before.level, before.energy + gained};
  // For costs of 100, 200 and 300, level 0 with 50 energy and 300 gained has 350. It pays 100 and
  // 200 and ends at level 2 with 50.
  while (charge.level < top && charge.energy >= config["Energy"][charge.level].asInt())
    charge.energy -= config["Energy"][charge.level++].asInt();
  // Energy beyond the top level is dropped.
  return charge.level < top ? charge : Charge{top, 0};
}

int64_t PotentialRules::getEnergyToTop(const Value& config, Charge charge) {
  // What is already charged counts against the sum: for the same costs, level 1 with 50 energy
  // lacks 200 + 300 - 50 = 450.
  int64_t missing = -charge.energy;
  for (int level = charge.level; level < config["MaxLevel"].asInt(); ++level)
    missing += config["Energy"][level].asInt();
  return missing;
}
