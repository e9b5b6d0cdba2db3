/*
 * Keeps a skill's status and level and derives from them its effect, its combat and its id in
 * "Skill". The effect is a snapshot, so a change of level shows in it only after `rCreateEffect`.
 */
#include "qel/rules/garageKit/GarageKitBasicSkill.h"

#include <algorithm>

void GarageKitBasicSkill::sync(const Value& data) {
  _status = static_cast<GarageKitBasicSkillState>(data["status"].asInt32(static_cast<int>(_status)));
  _level = data["level"].asInt32(_level);
  if (_status == GarageKitBasicSkillState::kUnLock && _level > 0) rCreateEffect();
}

void GarageKitBasicSkill::rCreateEffect() {
  if (_effect) _effect = Effect{_effect->sourceName, getSkillId(), _level};
}

void GarageKitBasicSkill::removeEffect() {
  // The effect is reset to level 0 rather than cleared, because `rCreateEffect` needs its source
  // name later.
  if (_effect) createAttrEffect(_effect->sourceName);
}

int64_t GarageKitBasicSkill::getCombat(std::optional<int> level) const {
  const int wanted = level.value_or(_level);
  if (wanted <= 0 || _status == GarageKitBasicSkillState::kLock) return 0;
  const Value& formula = getFormula();
  // The first entry is for level 1, and levels past the end use the last: of five entries, level 7
  // reads index 4.
  return formula[std::min(static_cast<size_t>(wanted), formula.size()) - 1].asInt();
}

std::string_view GarageKitSchoolSkill::getSkillId() const {
  return _skillIds[std::max(1, std::min(getLevel(), getMaxLevel())) - 1].text();
}

Value GarageKitSchoolSkill::describeAt(int level) const {
  using enum GarageKitBasicSkillState;
  // At a top level of 5, level 0 is locked, 3 is unlocked and 5 is at the maximum.
  return Value::map({{"status", level <= 0 ? kLock : level < getMaxLevel() ? kUnLock : kMaxLevel}, {"level", level}});
}
