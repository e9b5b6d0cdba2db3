#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

// The namespace is there because the battle simulation has a class of the same name.
namespace develop {

// A record of "Skill", and what the player reads of its effects. Descriptions are plain texts or markup; show them with
// `GameStyle::createRichText`. A `style` holds further values for their placeholders, such as `fontSize`.
class SkillPrototype {
 public:
  // Returns null for an id that the table lacks.
  static const SkillPrototype* find(std::string_view skillId);
  explicit SkillPrototype(const Value& record);

  // Returns the record. What it leaves empty, such as `Type`, comes from the skill's slot.
  const Value& getConfig() const { return _config; }
  // The ids of the skill's effects. The skill has all of them at every level.
  std::vector<std::string> getAttrEffectIds() const;
  std::vector<std::string> getSpecialEffectIds() const;
  std::vector<std::string> getEffectIds() const;

  // Returns what the skill does in a battle, with the numbers of that level.
  std::vector<std::string> getBattleEffectsDesc(int level, const Value& style = {}) const;
  // Returns the descriptions of a list of effect ids, or of entries with `id`.
  static std::vector<std::string> getAttrEffectDescs(const Value& effects, int level);
  // Returns a description for each effect of the skill that has one. `skillId` may also be the id of a single effect.
  static std::vector<std::string> getEffectDescs(std::string_view skillId, int level, const Value& style = {});
  // Returns the description of an attribute effect or a special effect, or "" if there is none.
  static std::string getEffectDescByEffectId(std::string_view effectId, int level, const Value& style = {});
  static std::string getAttrEffectDesc(std::string_view effectId, int level = 1, const Value& style = {});
  // Returns the effect's value, the first if it has several, as the player sees it.
  static std::optional<std::string> getAddNumByConfig(std::string_view effectId, int level);

 private:
  Value _config;
};

}  // namespace develop
