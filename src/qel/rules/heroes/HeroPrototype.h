#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/attributes/AttrFactor.h"

enum class HeroSexType { kFemale = 0, kMale = 1 };

// Slots of a hero's skills that the code names. A hero has three cards, the unique skill and a passive one. Heroines
// also have a star skill.
namespace SkillSlot {
inline constexpr std::string_view kUnique = "S4", kVelar = "V1";
}

// What a hero is before any player has raised them: the record in "HeroBase" with its stars in "HeroStarBase".
class HeroPrototype {
 public:
  // Returns the prototype, which is shared and kept for good, or null if the table has no such id.
  static const HeroPrototype* find(std::string_view heroId);
  explicit HeroPrototype(const Value& config);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  std::string getModelId() const { return _config["BattleModel"].asText(); }
  int getRarity() const { return _config["Rarity"].asInt32(); }
  std::string_view getFragmentId() const { return _config["ItemId"].text(); }
  int64_t getStarNumByCompose() const { return _config["CombineCost"].asInt(); }
  // Returns how many fragments a player gets in place of a hero whom they have already.
  int64_t getFragmentsOfSpare() const { return getStarNumByCompose() / 2; }

  // These return std::nullopt for all but the base kinds.
  std::optional<double> getBaseNumByType(std::string_view attrType) const;
  std::optional<double> getBaseRatioByType(std::string_view attrType) const;
  // Returns the attribute's default value, which doesn't grow. Returns 0 for the effect rates, even if the hero has
  // some.
  double getBasicAttrNumByType(std::string_view attrType) const { return _basicAttrNums[attrType]; }
  // Returns the rates against families of targets, such as "DPSHURTRATE", with their numbers.
  const std::map<std::string, double>& getRestrainAttrMap() const { return _restrainAttrMap; }
  // Returns the hero's attributes without any effect. `growth` is the share by which each level gives more.
  AttrFactor getBaseFactor(int level, int star, int quality, double growth = 0) const;

  const std::set<std::string, std::less<>>& getFlagMap() const { return _flagMap; }
  const Value& getHeritageFlags() const { return _config["HeritageTag"]; }
  bool hasHeritageFlag(std::string_view flag) const;
  // True if an effect with that target reaches the hero wherever they stand.
  bool isReachedBy(std::string_view target) const { return _targets.contains(target); }

  // Returns the star's record, which also tells what the next star takes, or `Value()` if there is none.
  const Value& getStarConfig(int star) const;
  int64_t getStarCostFragByStar(int star) const { return getStarConfig(star)["StarUpFactor"].asInt(); }
  int64_t getStarCostGoldByStar(int star) const { return getStarConfig(star)["StarUpCost"].asInt(); }
  const Value& getStarConditionByStar(int star) const { return getStarConfig(star)["Condition"]; }

  struct Slot {
    std::string slotId, skillId;
    // The star that unlocks the skill, or 0 if the hero has it from the start.
    int unlockStar = 0;
  };
  const std::vector<Slot>& getSlots() const { return _slots; }
  // Returns "" if the hero has no such slot.
  std::string getInitSkillIdBySlot(std::string_view slotId) const;
  int getUnLockStarBySkill(std::string_view slotId) const;
  int getStarByslotSkillId(std::string_view slotId) const { return getUnLockStarBySkill(slotId); }
  // Returns the slot that the star unlocks, or "" if it unlocks none.
  std::string getSkillIdsByStarUnLock(int star) const;
  const std::map<int, std::string>& getStarUnLcokCache() const { return _starUnLcokCache; }
  std::string getUniqueSkill() const { return _config["UniqueSkill"].asText(); }
  // Returns a heroine's record in "HeroStarSkill", or `Value()` for other heroes.
  const Value& getVelarConfig() const;

  int getInnerAttrMaxPage() const { return static_cast<int>(_config["InnerAttr"].size()); }
  // Returns the page's record in "HeroInnerAttr": {`Star`, `Points`: a list of {`Id`, `Cost`, `AttrEffect`}}. Pages
  // count from 1.
  const Value& getInnerAttrConfig(int page) const;

 private:
  void readAttributes();
  void readTargets();
  void readSlots();
  const Slot* findSlot(std::string_view slotId) const;

  Value _config;
  std::string _id;
  std::array<double, AttrKinds::kBaseCount> _baseNums{}, _baseRatios{};
  AttrValues _basicAttrNums;
  std::map<std::string, double> _restrainAttrMap;
  AttrFactor _defaults;
  std::set<std::string, std::less<>> _flagMap, _targets;
  std::vector<Slot> _slots;
  std::map<int, std::string> _starUnLcokCache;
};

namespace HeroAttributeFormula {

struct Growth {
  int lvl, star, qua;
  std::string_view attrType, heroId;
};
struct BaseEffectConfig {
  double attrNum = 0;
};
BaseEffectConfig getBaseAttEffectConfig(const Growth& growth);

}  // namespace HeroAttributeFormula
