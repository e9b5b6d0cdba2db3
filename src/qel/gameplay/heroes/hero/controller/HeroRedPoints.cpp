/*
 * Works out red points by comparing a hero's next possible step with what the player holds. A
 * typical check finds the hero through findOwned or findFielded, which also test that the feature
 * is open, then asks HeroGrowth for a Raise and compares its costs with the bag. The checks for
 * single tabs are joined by getRedPointByType and getRedPointByHeroId, and
 * hasRedPointByHomeHeroEnter runs those over the main team. Apart from the injected systems, the
 * one thing kept here is the map of registered rules, which askPart reads.
 */
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/systems/SystemKeeper.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

namespace {

// The energy reckoned for each missing piece of a material: 3 missing pieces count as 18.
constexpr int64_t kEnergyPerMaterial = 6;
// A hero with this many stars gets no red point from hasRedPointByStar, whatever the player holds.
constexpr int kLastStarWithDot = 7;

// The fallback is 0 unless the caller gives another. A PlayerLevel_Reddot of 0 would switch off
// the checks that compare the player's level with it, since every level from 0 up reaches it.
int64_t dotSetting(std::string_view name, int64_t otherwise = 0) {
  return ConfigReader::getConfigValue(name).asInt(otherwise);
}

// True for milk, a material of evolutions that no stage is sure to give. So the player must hold all of it.
bool isMilk(const Value& cost) { return cost["id"] == ConfigReader::getConfigValue("QualityUp_MilkID"); }
// What is left after milk and gold are the costs whose shortage energy can make up for. Missing
// gold or milk can't be offset that way.
bool isMaterial(const Value& cost) { return !isMilk(cost) && cost["id"].text() != CurrencyIdKind::kGold; }

}  // namespace

int HeroRedPoints::getPlayerLevel() const { return _developSystem->getPlayer()->getLevel(); }

bool HeroRedPoints::isOpen(const char* featureId) const { return _systemKeeper->isUnlock(featureId).isUnlocked; }

const Hero* HeroRedPoints::findOwned(std::string_view heroId, const char* featureId) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  return hero && isOpen(featureId) ? hero : nullptr;
}

// A battle position above 0 is what counts as being in the team. The feature is tested last, so it
// isn't asked about for heroes who drop out anyway.
const Hero* HeroRedPoints::findFielded(std::string_view heroId, const char* featureId) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  return hero && hero->getBattlePos() > 0 && isOpen(featureId) ? hero : nullptr;
}

// A second rule for the same part replaces the first.
void HeroRedPoints::registerRedPointPart(HeroRedPointPart part, Callback<bool(std::string_view)> rule) {
  _parts[part] = std::move(rule);
}

bool HeroRedPoints::askPart(HeroRedPointPart part, std::string_view heroId) const {
  const auto found = _parts.find(part);
  return found != _parts.end() && found->second(heroId);
}

// Needing 10 and holding 4 gives 6; holding 12 gives 0, not -2. Without that lower bound, a
// surplus of one material would lower the energy that hasRedPointByEvolution adds up for the
// others.
int64_t HeroRedPoints::countMissing(const Value& cost) const {
  return std::max<int64_t>(0, cost["amount"].asInt() - _bagSystem->getItemCount(cost["id"].text()));
}

// An empty list counts as held. That is why callers first make sure that the step itself is
// possible.
bool HeroRedPoints::holdsAll(const Value& costs) const {
  return std::ranges::all_of(costs.items(), [this](const Value& cost) { return countMissing(cost) == 0; });
}

bool HeroRedPoints::getRedPointByType(std::string_view heroId, StrengthenViewType tab, const Value&) const {
  using Rule = bool (HeroRedPoints::*)(std::string_view) const;
  // In the order of the tabs.
  static constexpr std::array<Rule, 9> kRules = {
      &HeroRedPoints::hasRedPointByBase,      &HeroRedPoints::hasRedPointByLevel,
      &HeroRedPoints::hasRedPointByEvolution, &HeroRedPoints::hasRedPointByUnlockSkill,
      &HeroRedPoints::hasRedPointByStar,      &HeroRedPoints::hasRedPointByEquipList,
      &HeroRedPoints::hasRedPointByVelar,     &HeroRedPoints::hasRedPointByRefine,
      &HeroRedPoints::hasRedPointByPotential};
  // Tabs count from 1 and the array from 0, so tab 1 asks hasRedPointByBase. A value outside 1 to
  // 9 makes at() throw, and a new tab needs its rule at the matching place.
  return (this->*kRules.at(static_cast<size_t>(tab) - 1))(heroId);
}

bool HeroRedPoints::getRedPointByHeroId(std::string_view heroId, const Value& extraData) const {
  // Stops at the first tab with a red point. The loop ends at kPotential, so a tab placed after it
  // wouldn't be asked.
  for (int tab = 1; tab <= static_cast<int>(StrengthenViewType::kPotential); ++tab)
    if (getRedPointByType(heroId, static_cast<StrengthenViewType>(tab), extraData)) return true;
  return false;
}

bool HeroRedPoints::hasRedPointByHomeHeroEnter(const Value& extraData) const {
  // Composing concerns heroes outside any team, so it is asked separately. If it gives true,
  // activeTeam isn't called and the active team stays as it was.
  if (getIsCanComposeState()) return true;
  return std::ranges::any_of(_developSystem->getTeamBook()->activeTeam(TeamType::kMain)->getMemberHeroes(),
                             [&](const Hero* hero) { return getRedPointByHeroId(hero->getId(), extraData); });
}

bool HeroRedPoints::hasRedPointByBase(std::string_view heroId) const {
  // The first check is for heroes not owned yet, the other two for owned ones, so a hero can't
  // meet both kinds at once.
  return hasRedPointByCompare(heroId) || hasRedPointByRelationList(heroId) || hasRedPointAwake(heroId);
}

bool HeroRedPoints::hasRedPointByCompare(std::string_view heroId) const {
  // An id that the tables lack ends at getHeroProById, before its fragments and its visibility are
  // asked about.
  return !_heroLookups->hasHero(heroId) && _heroLookups->getHeroProById(heroId) &&
         _heroLookups->canCompareDebris(heroId) && _heroLookups->canShowHero(heroId);
}

bool HeroRedPoints::getIsCanComposeState() const {
  return std::ranges::any_of(ConfigReader::getDataTable("HeroBase").entries(),
                             [this](const Value::Entry& hero) { return hasRedPointByCompare(hero.key); });
}

bool HeroRedPoints::hasRedPointByRelationList(std::string_view heroId) const {
  const Hero* hero = findOwned(heroId, "Hero_Relation");
  return hero && std::ranges::any_of(hero->getRelationList()->getRelationArr(), &Relation::getCanDevelop);
}

bool HeroRedPoints::hasRedPointByRelationId(std::string_view heroId, std::string_view relationId) const {
  // Ownership needs no test of its own, since getRelationById gives null for a hero that the
  // player doesn't own.
  const Relation* relation = _heroLookups->getRelationById(heroId, relationId);
  return relation && relation->getCanDevelop() && isOpen("Hero_Relation");
}

bool HeroRedPoints::hasRedPointAwake(std::string_view heroId) const {
  return findOwned(heroId, "HeroAwake") && askPart(HeroRedPointPart::kAwake, heroId);
}

int64_t HeroRedPoints::countHeldExp(StrengCostExpItemType type) const {
  int64_t exp = 0;
  for (const Value& id : HeroGrowth::getExpItemIds(type).items())
    if (const int64_t count = _bagSystem->getItemCount(id.text()); count > 0)
      exp += count * HeroGrowth::getItemExp(_heroLookups->getStrength(), id.text());
  return exp;
}

bool HeroRedPoints::hasRedPointByLevel(std::string_view heroId) const {
  const Hero* hero = findFielded(heroId, "Hero_LevelUp");
  if (!hero || getPlayerLevel() >= dotSetting("PlayerLevel_Reddot")) return false;
  const int64_t held = countHeldExp(StrengCostExpItemType::kNormal);
  // The exp still needed is that of the level minus what the hero has already; held > 0 keeps the
  // red point off when nothing is needed and nothing is held. The level gap is strict: with a hero
  // at 20 and a setting of 5, a player at 25 sees nothing and one at 26 does. A red level, if set,
  // stands in for the hero's level in that gap.
  return held > 0 && held >= _heroLookups->getNeedExpByLevel(heroId, hero->getLevel()) - hero->getExp() &&
         hero->getRedLevel().value_or(hero->getLevel()) + dotSetting("LevelUp_RedPoint_Level") < getPlayerLevel();
}

bool HeroRedPoints::hasRedPointSuper(std::string_view heroId) const {
  const Hero* hero = findFielded(heroId, "Hero_LevelUp");
  // Takes over where hasRedPointByLevel leaves off, at heroes who aren't below the player. Any
  // special item is enough, even if its exp doesn't fill a level.
  return hero && getPlayerLevel() <= hero->getLevel() &&
         hero->getRedLevel().value_or(hero->getLevel()) <
             HeroGrowth::getMaxLevel(StrengCostExpItemType::kSpecial, getPlayerLevel()) &&
         countHeldExp(StrengCostExpItemType::kSpecial) > 0;
}

bool HeroRedPoints::hasRedPointByExpItemUPLevel(std::string_view heroId, const Value& extraData) const {
  const Hero* hero = findFielded(heroId, "Hero_LevelUp");
  const Value& range = ConfigReader::getConfigValue("LevelUp_Reddot_Range");
  if (!hero || extraData[heroId]["ignoreLevel"].isOn()) return false;
  // Both ends of the range still count.
  if (getPlayerLevel() < range[0].asInt() || getPlayerLevel() > range[1].asInt()) return false;
  // Starts below zero because the hero's exp already covers part of the current level. The loop
  // includes its upper end, so a setting of 2 adds three levels: needs of 100, 120 and 150 with 30
  // exp in hand give 340.
  int64_t needed = -hero->getExp();
  for (int ahead = 0; ahead <= dotSetting("LevelUp_Reddot_ExpLevel"); ++ahead)
    needed += _heroLookups->getNeedExpByLevel(heroId, hero->getLevel() + ahead);
  // The held exp must exceed the need, so exactly 340 isn't enough for a need of 340. The level
  // gap may be met exactly, unlike in hasRedPointByLevel.
  return needed < countHeldExp(StrengCostExpItemType::kNormal) + countHeldExp(StrengCostExpItemType::kSpecial) &&
         hero->getLevel() + dotSetting("LevelUp_Reddot_PassLevel") <= getPlayerLevel();
}

bool HeroRedPoints::hasRedPointBySpStageInLevelView(std::string_view heroId) const {
  return findOwned(heroId, "Hero_LevelUp") && askPart(HeroRedPointPart::kExpStage, heroId);
}

bool HeroRedPoints::hasRedPointByEvolution(std::string_view heroId) const {
  if (!findFielded(heroId, "Hero_Quality") || getPlayerLevel() >= dotSetting("PlayerLevel_Reddot")) return false;
  const Raise raise = HeroGrowth::planEvolution(_heroLookups->getStrength(), heroId);
  if (!raise.isAllowed()) return false;
  int64_t energy = 0;
  for (const Value& cost : raise.costs.items()) {
    const int64_t missing = countMissing(cost);
    // A shortage of gold or milk ends the check at once, as does a material for which
    // checkItemUrlOpen gives false.
    if (missing > 0 && !(isMaterial(cost) && _bagSystem->checkItemUrlOpen(cost["id"].text()))) return false;
    energy += missing * kEnergyPerMaterial;
  }
  // The energy must cover all shortages together: 2 missing of one material and 3 of another need
  // 30. If nothing is missing the sum is 0.
  return energy <= _bagSystem->getPower();
}

bool HeroRedPoints::hasRedPointByEvolutionBtn(std::string_view heroId) const {
  const Raise raise = HeroGrowth::planEvolution(_heroLookups->getStrength(), heroId);
  // Shortages aren't offset by energy here, and neither the active team nor the player's level
  // matters.
  return isOpen("Hero_Quality") && raise.isAllowed() && holdsAll(raise.costs);
}

std::set<std::string> HeroRedPoints::checkEvolutionItemRedPoint(std::string_view heroId) const {
  const Hero* hero = findFielded(heroId, "Hero_Quality");
  // The player must be above the requested level; reaching it exactly gives an empty set.
  if (!hero || getPlayerLevel() <= hero->getQualityConfig()["LevelRequest"].asInt()) return {};
  const Raise raise = HeroGrowth::planEvolution(_heroLookups->getStrength(), heroId);
  std::set<std::string> itemIds;
  for (const Value& cost : raise.costs.items()) {
    const int64_t missing = countMissing(cost);
    // Drops the materials found so far as well, so the result doesn't depend on where milk stands
    // among the costs.
    if (missing > 0 && isMilk(cost)) return {};
    // Energy is compared for each material alone. With 30 energy, two materials missing 4 pieces
    // each are both returned, since each needs 24, though both together would need 48.
    if (missing > 0 && isMaterial(cost) && missing * kEnergyPerMaterial <= _bagSystem->getPower() &&
        _bagSystem->checkItemUrlOpen(cost["id"].text()))
      itemIds.insert(cost["id"].asText());
  }
  return itemIds;
}

bool HeroRedPoints::hasRedPointByStar(std::string_view heroId) const {
  const Hero* hero = findOwned(heroId, "Hero_StarUp");
  if (!hero || hero->getStar() == kLastStarWithDot) return false;
  const Raise raise = HeroGrowth::planStarUp(_heroLookups->getStrength(), heroId);
  return raise.isAllowed() && holdsAll(raise.costs);
}

bool HeroRedPoints::hasRedPointConditionByStar(std::string_view heroId) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  // Tests the conditions set for the hero's current star and leaves out the costs, so it can be
  // true while hasRedPointByStar is false.
  return hero && HeroGrowth::meetsStarConditions(_heroLookups->getStrength().getData(),
                                                 hero->getPrototype().getStarConditionByStar(hero->getStar()));
}

bool HeroRedPoints::hasRedPointByUnlockSkill(std::string_view heroId) const {
  const Hero* hero = findFielded(heroId, "Hero_Skill");
  if (!hero) return false;
  const auto canUnlock = [&](const std::string& slotId) {
    // The skill is used without a null check, so the hero must have one for each slot of the show
    // list.
    return hero->getSkill(slotId)->getLockState() == SkillLockState::kCanUnLock;
  };
  return std::ranges::any_of(SkillSystem::getSkillShowList(heroId), canUnlock) || hasRedPointByAllSkillsLevelUp(heroId);
}

bool HeroRedPoints::hasRedPointByAllSkillsLevelUp(std::string_view heroId) const {
  // The limit itself still counts: with 28, a player at level 28 can see the red point and one at
  // 29 can't.
  if (!findFielded(heroId, "Hero_Skill") || getPlayerLevel() > dotSetting("Hero_Skillupgrade_Reddot", 28)) return false;
  int64_t gold = 0;
  // Adds up one step for each skill that can rise. Steps of 300 and 500 gold need 800 in hand, so
  // the red point waits until all of them can be paid together. A sum of 0 means that there is
  // nothing to pay for.
  for (const std::string& slotId : SkillSystem::getSkillShowList(heroId))
    if (const Raise raise = HeroGrowth::planSkillUp(_heroLookups->getStrength(), heroId, slotId); raise.isAllowed())
      gold += raise.getCost(CurrencyIdKind::kGold);
  return _bagSystem->getSkillPoint() >= dotSetting("Hero_SkillPoint_Reddot", 5) && gold > 0 &&
         gold <= _bagSystem->getGold();
}

bool HeroRedPoints::hasRedPointBySkillLevelUp(std::string_view heroId, std::string_view slotId) const {
  const Raise raise = HeroGrowth::planSkillUp(_heroLookups->getStrength(), heroId, slotId);
  // Looks at this one slot and all its costs, without the limits on team, player level and skill
  // points that hasRedPointByAllSkillsLevelUp sets.
  return isOpen("Hero_Skill") && raise.isAllowed() && holdsAll(raise.costs);
}

bool HeroRedPoints::canVelarUpgrade(std::string_view heroId) const {
  const Hero* hero = _heroLookups->getHeroById(heroId);
  const int level = _heroLookups->getVelarLevelById(heroId);
  // The maximum is tested first, so conditions are asked only for a level that exists. Costs
  // aren't looked at; hasRedPointByVelar adds them.
  return hero && level < hero->getVelar().getLevelMax() &&
         HeroGrowth::meetsVelarConditions(hero->getPrototype(), hero->getData(), level + 1);
}

bool HeroRedPoints::hasRedPointByVelar(std::string_view heroId) const {
  const Hero* hero = HeroArt::isQueen(heroId) ? findOwned(heroId, "Hero_StarSkill") : nullptr;
  const Skill* skill = hero ? hero->getSkill(SkillSlot::kVelar) : nullptr;
  if (!skill || skill->getLockState() == SkillLockState::kLock) return false;
  // The step from level 1 needs a second feature to be open; from level 2 on it isn't asked about.
  if (skill->getLevel() == 1 && !isOpen("Hero_StarSkillGrow")) return false;
  // The costs are those of the next level, so canVelarUpgrade has to come first to rule out the
  // last level.
  return canVelarUpgrade(heroId) && holdsAll(hero->getVelar().getCostItem(skill->getLevel() + 1));
}

bool HeroRedPoints::hasRedPointByEquipList(std::string_view heroId) const {
  return findFielded(heroId, "Hero_Soul") && askPart(HeroRedPointPart::kEquipment, heroId);
}

bool HeroRedPoints::hasRedPointByRefine(std::string_view heroId) const {
  return findFielded(heroId, "HeroRefine_System") && askPart(HeroRedPointPart::kRefine, heroId);
}

bool HeroRedPoints::hasRedPointByPotential(std::string_view heroId) const {
  // No ownership test stands before the rule, unlike for the other registered parts, so the rule
  // must cope with heroes that the player doesn't own.
  return isOpen("HeroPotential") && askPart(HeroRedPointPart::kPotential, heroId);
}
