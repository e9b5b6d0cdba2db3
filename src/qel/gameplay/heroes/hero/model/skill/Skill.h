#pragma once

#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/rules/heroes/SkillRules.h"

enum class SkillDevelopType { kLevel = 1, kQuality = 2 };

// What stands in one of a hero's slots: a skill at a level, locked or not. It begins locked, at level 0.
class Skill {
 public:
  Skill(std::string slotId, std::string skillId, SkillDevelopType developType = SkillDevelopType::kLevel);
  // Takes over {`skillId`, `level`, `lock`}, each of which may be missing.
  void synchronize(const Value& skillData);

  const std::string& getSlotId() const { return _slotId; }
  const std::string& getSkillId() const { return _skillId; }
  const develop::SkillPrototype* getSkillPrototype() const { return develop::SkillPrototype::find(_skillId); }
  const Value& getConfig() const { return SkillRules::getConfig(_skillId); }
  SkillDevelopType getDevelopType() const { return _developType; }
  int getLevel() const { return _level; }
  SkillLockState getLockState() const { return _lockState; }
  bool getLock() const { return _lockState != SkillLockState::kUnLock; }

  // The skill's effects, as lists of {`id`, `level`}.
  Value getAttrEffects() const { return listEffects("AttrEffect"); }
  Value getSpecialEffects() const { return listEffects("SpecialEffect"); }

  std::string getName() const;
  std::string getType() const { return getConfig()["Type"].asText(); }
  std::string getShortDesc() const;
  std::string getDesc(std::optional<int> level = {}) const;
  static std::string getDescByConfig(const Value& config, int level = 0);
  std::vector<std::string> getBattleEffectsDesc() const;

 private:
  Value listEffects(const char* column) const;

  std::string _slotId, _skillId;
  SkillDevelopType _developType;
  int _level = 0;
  SkillLockState _lockState = SkillLockState::kLock;
};

// A skill of a hero that the player owns. Skill points and gold raise it, but a heroine's star skill needs items
// instead.
class HeroDevelopSkill : public Skill {
 public:
  HeroDevelopSkill(std::string slotId, std::string skillId) : Skill(std::move(slotId), std::move(skillId)) {}

  // Returns the gold for the next level, counted from `level` or from the present one. Effects that make it cheaper
  // aren't counted.
  int64_t getUpCost(std::string_view heroId, std::optional<int> level = {}) const {
    return getCostByLevel(getSlotId(), level.value_or(getLevel()), heroId);
  }
  static int64_t getCostByLevel(std::string_view slotId, int level, std::string_view heroId) {
    return SkillRules::getCostByLevel(slotId, level, heroId);
  }
  bool isMaxLevel() const { return getLevel() == SkillRules::getMaxLevel(); }
};
