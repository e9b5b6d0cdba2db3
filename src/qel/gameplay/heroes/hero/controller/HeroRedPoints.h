#pragma once

#include <map>
#include <set>
#include <string>

#include "qel/gameplay/heroes/hero/HeroTypes.h"
#include "qel/rules/heroes/HeroGrowth.h"
#include "vosk/Injectable.h"

class BagSystem;
class DevelopSystem;
class Hero;
class HeroLookups;
class SystemKeeper;

// Red points whose rules other features register. Until that has happened they don't show.
enum class HeroRedPointPart { kEquipment, kRefine, kPotential, kAwake, kExpStage };

// Tells for which heroes, and where, a red point shows that something can be done now. Every answer is worked out anew.
// Most red points are only for the heroes of the active team, and some end at a player level that the config values
// set.
class HeroRedPoints : public Injectable {
 public:
  // `extraData` makes no difference here. Only `hasRedPointByExpItemUPLevel` reads it: {`ignoreLevel`} under the hero's
  // id.
  bool getRedPointByHeroId(std::string_view heroId, const Value& extraData = {}) const;
  bool getRedPointByType(std::string_view heroId, StrengthenViewType tab, const Value& extraData = {}) const;
  // The red point of the button that leads to the hero screen. Asking may make the main team the active one.
  bool hasRedPointByHomeHeroEnter(const Value& extraData = {}) const;

  // The red points of the hero screen's first tab, the show tab.
  bool hasRedPointByBase(std::string_view heroId) const;
  // True if the player can compose this hero, whom they don't own yet.
  bool hasRedPointByCompare(std::string_view heroId) const;
  // True if the player can compose any hero.
  bool getIsCanComposeState() const;
  bool hasRedPointByRelationList(std::string_view heroId) const;
  bool hasRedPointByRelationId(std::string_view heroId, std::string_view relationId) const;
  bool hasRedPointAwake(std::string_view heroId) const;

  // True if the hero's level is well below the player's and the held exp items are enough for the next level.
  bool hasRedPointByLevel(std::string_view heroId) const;
  // True if the hero has reached the player's level and can rise further with special exp items that the player holds.
  bool hasRedPointSuper(std::string_view heroId) const;
  // True if the hero's level is well below the player's and the held exp items are enough for several levels.
  bool hasRedPointByExpItemUPLevel(std::string_view heroId, const Value& extraData = {}) const;
  // The red point of the button that leads to the stage with exp items.
  bool hasRedPointBySpStageInLevelView(std::string_view heroId) const;

  // True if the hero can evolve now, or once the player has fetched materials for which the energy is there.
  bool hasRedPointByEvolution(std::string_view heroId) const;
  // True if the hero can evolve now and the player holds everything for it.
  bool hasRedPointByEvolutionBtn(std::string_view heroId) const;
  // Returns the missing materials that the player can fetch now. If milk is missing, too, there are none, since no
  // stage is sure to give it.
  std::set<std::string> checkEvolutionItemRedPoint(std::string_view heroId) const;
  bool hasRedPointByEvolutionIcon(std::string_view, std::string_view) const { return false; }

  bool hasRedPointByStar(std::string_view heroId) const;
  bool hasRedPointConditionByStar(std::string_view heroId) const;

  bool hasRedPointByUnlockSkill(std::string_view heroId) const;
  bool hasRedPointByAllSkillsLevelUp(std::string_view heroId) const;
  bool hasRedPointBySkillLevelUp(std::string_view heroId, std::string_view slotId) const;
  bool hasRedPointByVelar(std::string_view heroId) const;
  bool canVelarUpgrade(std::string_view heroId) const;

  bool hasRedPointByEquipList(std::string_view heroId) const;
  bool hasRedPointByRefine(std::string_view heroId) const;
  bool hasRedPointByPotential(std::string_view heroId) const;
  // Sets the rule of a red point. It is asked only while its feature is open. Most rules are asked only about owned
  // heroes, or only about those of the active team.
  void registerRedPointPart(HeroRedPointPart part, Callback<bool(std::string_view heroId)> rule);

 private:
  int getPlayerLevel() const;
  bool isOpen(const char* featureId) const;
  // Returns the hero, or null if the feature is locked or the player doesn't own the hero.
  const Hero* findOwned(std::string_view heroId, const char* featureId) const;
  // Like `findOwned`, but also returns null for heroes outside the active team.
  const Hero* findFielded(std::string_view heroId, const char* featureId) const;
  bool askPart(HeroRedPointPart part, std::string_view heroId) const;
  int64_t countHeldExp(StrengCostExpItemType type) const;
  int64_t countMissing(const Value& cost) const;
  bool holdsAll(const Value& costs) const;

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<HeroLookups> _heroLookups{this};
  Inject<SystemKeeper> _systemKeeper{this};
  std::map<HeroRedPointPart, Callback<bool(std::string_view)>> _parts;
};
