/*
 * Keeps the skill id, level and lock that the server sends for a slot, and reads names, effects
 * and descriptions from the skill's record at that level.
 */
#include "qel/gameplay/heroes/hero/model/skill/Skill.h"

#include <algorithm>

#include "qel/base/text/Strings.h"

Skill::Skill(std::string slotId, std::string skillId, SkillDevelopType developType)
    : _slotId(std::move(slotId)), _skillId(std::move(skillId)), _developType(developType) {}

void Skill::synchronize(const Value& skillData) {
  if (skillData.has("skillId")) _skillId = skillData["skillId"].asText();
  // A missing level keeps the present one, and a negative one becomes 0.
  _level = std::max(0, skillData["level"].asInt32(_level));
  if (skillData.has("lock")) _lockState = static_cast<SkillLockState>(skillData["lock"].asInt32());
}

// Pairs the ids of a column with the present level: two ids at level 3 give two entries of level
// 3. The list doesn't follow later level changes.
Value Skill::listEffects(const char* column) const {
  Value entries = Value::list();
  for (const Value& id : getConfig()[column].items()) entries.add(Value::map({{"id", id}, {"level", _level}}));
  return entries;
}

std::string Skill::getName() const { return Strings::get(getConfig()["Name"].text()); }

std::string Skill::getShortDesc() const {
  const Value& key = getConfig()["Desc_short"];
  return key.isOn() ? Strings::get(key.text()) : getDesc();
}

std::string Skill::getDesc(std::optional<int> level) const {
  // An explicit 0 differs from no level: it describes the skill at level 0, even if the present
  // level is higher.
  return getDescByConfig(getConfig(), level.value_or(_level));
}

std::string Skill::getDescByConfig(const Value& config, int level) {
  // At level 0, a record without a `ZeroDesc` falls back to its ordinary text.
  return Strings::get(config[level == 0 && config["ZeroDesc"].isOn() ? "ZeroDesc" : "Desc"].text());
}

std::vector<std::string> Skill::getBattleEffectsDesc() const {
  const develop::SkillPrototype* prototype = getSkillPrototype();
  return prototype ? prototype->getBattleEffectsDesc(_level) : std::vector<std::string>();
}
