#include "qel/rules/growth/SoulRules.h"

#include "database/DataReader.h"
#include "qel/rules/strength/Strength.h"

std::vector<SoulRules::Soul> SoulRules::listSouls(const HeroPrototype& prototype) {
  std::vector<Soul> souls;
  for (int star = 1; star <= DataReader::getConfigValue("Hero_Maxstar").asInt(); ++star)
    if (const Value& id = prototype.getStarConfig(star)["BattleSoul"]; id.isOn()) souls.push_back({id.asText(), star});
  return souls;
}

int SoulRules::getMaxLevel() { return static_cast<int>(DataReader::getConfigValue("HeroSoul_CrystalCost").size()) + 1; }
std::string_view SoulRules::getCrystalId() { return DataReader::getConfigValue("HeroSoul_Crystal").text(); }

int64_t SoulRules::getCrystalsOfLevel(int level) {
  return DataReader::getConfigValue("HeroSoul_CrystalCost")[level - 1].asInt();
}

int64_t SoulRules::getCrystalsTo(const Value& soul, int level) {
  int64_t missing = -soul["exp"].asInt();
  for (int passed = soul["level"].asInt32(); passed < level; ++passed) missing += getCrystalsOfLevel(passed);
  return missing;
}

Raise SoulRules::planUnlock(const Strength& strength, std::string_view heroId, std::string_view soulId) {
  const HeroStrength* hero = strength.findHero(heroId);
  if (!hero) return {RaiseProblem::kNotOwned};
  if (hero->getData()["souls"].has(soulId)) return {RaiseProblem::kDoneAlready};
  for (const Soul& soul : listSouls(hero->getPrototype()))
    if (soul.id == soulId)
      return {hero->getOwnStanding().star >= soul.star ? RaiseProblem::kNone : RaiseProblem::kStarTooLow};
  return {RaiseProblem::kNoSuchThing};
}

Raise SoulRules::planRaise(const Strength& strength, std::string_view heroId, std::string_view soulId, int toLevel,
                           Payment payment) {
  const HeroStrength* hero = strength.findHero(heroId);
  if (!hero) return {RaiseProblem::kNotOwned};
  const Value& soul = hero->getData()["souls"][soulId];
  if (!soul) return {RaiseProblem::kSkillLocked};
  if (toLevel > getMaxLevel() || soul["level"].asInt() >= getMaxLevel()) return {RaiseProblem::kAtTop};
  if (toLevel <= soul["level"].asInt()) return {RaiseProblem::kDoneAlready};
  const int64_t crystals = getCrystalsTo(soul, toLevel);
  const int64_t diamonds = crystals * DataReader::getConfigValue("HeroSoul_CrystalPrice").asInt();
  return {.costs =
              Value::list({payment == Payment::kCrystals ? Value::map({{"id", getCrystalId()}, {"amount", crystals}})
                                                         : Value::map({{"id", "IR_Diamond"}, {"amount", diamonds}})})};
}
