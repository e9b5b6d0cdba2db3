#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/attributes/AttrFactor.h"

enum class HeroSexType { kFemale = 0, kMale = 1 };

// The places of a hero's skills: three cards, the unique skill, the passive one, and a heroine's star skill.
namespace SkillSlot {
inline constexpr std::string_view kUnique = "S4", kVelar = "V1";
}

// What a hero is before anybody has raised him: his record in "HeroBase", with his stars in "HeroStarBase".
class HeroPrototype {
 public:
  // Shared, and kept for good. Null for an id that the table lacks.
  static const HeroPrototype* find(std::string_view heroId);
  explicit HeroPrototype(const Value& config);

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  std::string getModelId() const { return _config["BattleModel"].asText(); }
  int getRarity() const { return _config["Rarity"].asInt32(); }
  std::string_view getFragmentId() const { return _config["ItemId"].text(); }
  int64_t getStarNumByCompose() const { return _config["CombineCost"].asInt(); }
  // What comes in his place for who has him already.
  int64_t getFragmentsOfSpare() const { return getStarNumByCompose() / 2; }

  // Nothing but for the base kinds.
  std::optional<double> getBaseNumByType(std::string_view attrType) const;
  std::optional<double> getBaseRatioByType(std::string_view attrType) const;
  // The default value, which doesn't grow.
  double getBasicAttrNumByType(std::string_view attrType) const { return _basicAttrNums[attrType]; }
  // "DPSHURTRATE" to its number.
  const std::map<std::string, double>& getRestrainAttrMap() const { return _restrainAttrMap; }
  // His attributes without any effect. `growth` is the share by which each level gives more.
  AttrFactor getBaseFactor(int level, int star, int quality, double growth = 0) const;

  const std::set<std::string, std::less<>>& getFlagMap() const { return _flagMap; }
  const Value& getHeritageFlags() const { return _config["HeritageTag"]; }
  bool hasHeritageFlag(std::string_view flag) const;
  // Whether an effect with that target is for him, wherever he stands.
  bool isReachedBy(std::string_view target) const { return _targets.contains(target); }

  // A star's record tells the step to the next one. Nothing past the last star.
  const Value& getStarConfig(int star) const;
  int64_t getStarCostFragByStar(int star) const { return getStarConfig(star)["StarUpFactor"].asInt(); }
  int64_t getStarCostGoldByStar(int star) const { return getStarConfig(star)["StarUpCost"].asInt(); }
  const Value& getStarConditionByStar(int star) const { return getStarConfig(star)["Condition"]; }

  struct Slot {
    std::string slotId, skillId;
    // 0: he has it from the start.
    int unlockStar = 0;
  };
  const std::vector<Slot>& getSlots() const { return _slots; }
  // Empty for a slot that he lacks.
  std::string getInitSkillIdBySlot(std::string_view slotId) const;
  int getUnLockStarBySkill(std::string_view slotId) const;
  int getStarByslotSkillId(std::string_view slotId) const { return getUnLockStarBySkill(slotId); }
  // The slot that the star opens, or an empty text.
  std::string getSkillIdsByStarUnLock(int star) const;
  const std::map<int, std::string>& getStarUnLcokCache() const { return _starUnLcokCache; }
  std::string getUniqueSkill() const { return _config["UniqueSkill"].asText(); }
  // A heroine's record in "HeroStarSkill"; nothing for the others.
  const Value& getVelarConfig() const;

  int getInnerAttrMaxPage() const { return static_cast<int>(_config["InnerAttr"].size()); }
  // The record in "HeroInnerAttr", from 1: {`Star`, `Points`: list of {`Id`, `Cost`, `AttrEffect`}}.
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
