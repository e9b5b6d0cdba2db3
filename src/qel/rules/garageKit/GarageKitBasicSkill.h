#pragma once

#include <optional>
#include <string>

#include "foundation/Value.h"

enum class GarageKitBasicSkillState { kLock, kCanUnLock, kUnLock, kMaxLevel };

// The base class of the skills that garage kits give.
class GarageKitBasicSkill {
 public:
  // The skill as the source of strength gives it to the heroes. At level 0 it gives nothing.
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

  // Call it once, before the first `sync`.
  void createAttrEffect(std::string_view effectName) { _effect = Effect{effectName}; }
  // Reads {`status`, `level`} and keeps what the data lack. The effect is renewed only if the status is `kUnLock`.
  void sync(const Value& data);
  void rCreateEffect();
  void removeEffect();

  // Returns the combat that the skill gives at that level, or at its own level without one. A locked skill gives 0.
  int64_t getCombat(std::optional<int> level = {}) const;

  // Returns the id in "Skill" of the skill at its present level.
  virtual std::string_view getSkillId() const = 0;
  // Returns the list of the skill's combat by level.
  virtual const Value& getFormula() const = 0;

 private:
  std::string _id;
  int _level = 0;
  GarageKitBasicSkillState _status = GarageKitBasicSkillState::kLock;
  std::optional<Effect> _effect;
};

// The basic or the special skill of a school. It has a record of "Skill" for each level.
class GarageKitSchoolSkill : public GarageKitBasicSkill {
 public:
  GarageKitSchoolSkill(std::string id, Value skillIds, Value formula)
      : GarageKitBasicSkill(std::move(id)), _skillIds(std::move(skillIds)), _formula(std::move(formula)) {}

  const Value& getSkillIds() const { return _skillIds; }
  int getMaxLevel() const { return static_cast<int>(_skillIds.size()); }
  bool isMaxLevel() const { return getLevel() >= getMaxLevel(); }
  // Returns the first level's id while the skill is at level 0.
  std::string_view getSkillId() const override;
  const Value& getFormula() const override { return _formula; }
  // Returns {`status`, `level`} as the server saves them for a skill at that level.
  Value describeAt(int level) const;

 private:
  Value _skillIds, _formula;
};
