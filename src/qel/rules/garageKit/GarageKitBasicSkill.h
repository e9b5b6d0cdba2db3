#pragma once

#include <optional>
#include <string>

#include "foundation/Value.h"

enum class GarageKitBasicSkillState { kLock, kCanUnLock, kUnLock, kMaxLevel };

// Base of the skills that garage kits give.
class GarageKitBasicSkill {
 public:
  // What the source of strength hands out for the skill; nothing at level 0.
  struct Effect {
    std::string_view sourceName, skillId;
    int level = 0;
  };

  explicit GarageKitBasicSkill(std::string id) : _id(std::move(id)) {}
  virtual ~GarageKitBasicSkill() = default;

  const std::string& getId() const { return _id; }
  int getLevel() const { return _level; }
  GarageKitBasicSkillState getStatus() const { return _status; }
  const std::optional<Effect>& getEffect() const { return _effect; }

  // Once, before the first `sync`.
  void createAttrEffect(std::string_view effectName) { _effect = Effect{effectName}; }
  // {`status`, `level`}; what is missing stays. Only `kUnLock` renews the effect.
  void sync(const Value& data);
  void rCreateEffect();
  void removeEffect();

  // At that level, or its own. Any status but `kLock` counts.
  int64_t getCombat(std::optional<int> level = {}) const;

  // The record of "Skill" that holds now.
  virtual std::string_view getSkillId() const = 0;
  // Its combat, by level.
  virtual const Value& getFormula() const = 0;

 private:
  std::string _id;
  int _level = 0;
  GarageKitBasicSkillState _status = GarageKitBasicSkillState::kLock;
  std::optional<Effect> _effect;
};

// A school's basic or special skill: a record of "Skill" for each level.
class GarageKitSchoolSkill : public GarageKitBasicSkill {
 public:
  GarageKitSchoolSkill(std::string id, Value skillIds, Value formula)
      : GarageKitBasicSkill(std::move(id)), _skillIds(std::move(skillIds)), _formula(std::move(formula)) {}

  const Value& getSkillIds() const { return _skillIds; }
  int getMaxLevel() const { return static_cast<int>(_skillIds.size()); }
  bool isMaxLevel() const { return getLevel() >= getMaxLevel(); }
  // At level 0 that of level 1.
  std::string_view getSkillId() const override;
  const Value& getFormula() const override { return _formula; }
  // {`status`, `level`}, as the server keeps it at that level.
  Value describeAt(int level) const;

 private:
  Value _skillIds, _formula;
};
