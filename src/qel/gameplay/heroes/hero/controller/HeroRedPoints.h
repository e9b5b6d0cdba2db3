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

// Dots whose rule another feature knows. Until it has registered there is none.
enum class HeroRedPointPart { kEquipment, kRefine, kPotential, kAwake, kExpStage };

// Says where something can be done for a hero now. Every answer is worked out anew. Most dots are only for the heroes
// of the active team.
class HeroRedPoints : public Injectable {
 public:
  // `extraData` may hold `evn`, and under a hero's id {`ignoreLevel`}.
  bool getRedPointByHeroId(std::string_view heroId, const Value& extraData = {}) const;
  bool getRedPointByType(std::string_view heroId, StrengthenViewType tab, const Value& extraData = {}) const;
  // Makes the main team the active one.
  bool hasRedPointByHomeHeroEnter(const Value& extraData = {}) const;

  // The show tab.
  bool hasRedPointByBase(std::string_view heroId) const;
  // He can be composed; anybody can.
  bool hasRedPointByCompare(std::string_view heroId) const;
  bool getIsCanComposeState() const;
  bool hasRedPointByRelationList(std::string_view heroId) const;
  bool hasRedPointByRelationId(std::string_view heroId, std::string_view relationId) const;
  bool hasRedPointAwake(std::string_view heroId) const;

  // Levels: he lags behind; special items would take him further; the bag holds several levels.
  bool hasRedPointByLevel(std::string_view heroId) const;
  bool hasRedPointSuper(std::string_view heroId) const;
  bool hasRedPointByExpItemUPLevel(std::string_view heroId, const Value& extraData = {}) const;
  bool hasRedPointBySpStageInLevelView(std::string_view heroId) const;

  // Evolution: all is held or can be fetched now; all is held.
  bool hasRedPointByEvolution(std::string_view heroId) const;
  bool hasRedPointByEvolutionBtn(std::string_view heroId) const;
  // The missing materials that can be fetched now.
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
  // The rule is asked only once its feature is open and, where that matters, the hero is owned and fielded.
  void registerRedPointPart(HeroRedPointPart part, Callback<bool(std::string_view heroId)> rule);

 private:
  int getPlayerLevel() const;
  bool isOpen(const char* featureId) const;
  // Null unless the feature is open and he is owned; and fielded.
  const Hero* findOwned(std::string_view heroId, const char* featureId) const;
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
