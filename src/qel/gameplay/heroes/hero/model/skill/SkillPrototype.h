#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

// The battle has a class of the same name.
namespace develop {

// A record of "Skill", and what the player reads of its effects. Descriptions are plain texts or markup; show them with
// `GameStyle::createRichText`. A `style` holds further values for their placeholders, such as `fontSize`.
class SkillPrototype {
 public:
  // Null for an id that the table lacks.
  static const SkillPrototype* find(std::string_view skillId);
  explicit SkillPrototype(const Value& record);

  // With what its slot fills in, such as `Type`.
  const Value& getConfig() const { return _config; }
  // All hold from level 1.
  std::vector<std::string> getAttrEffectIds() const;
  std::vector<std::string> getSpecialEffectIds() const;
  std::vector<std::string> getEffectIds() const;

  // What it does in a battle, with the numbers of that level.
  std::vector<std::string> getBattleEffectsDesc(int level, const Value& style = {}) const;
  // Of a list of effect ids, or of entries with `id`.
  static std::vector<std::string> getAttrEffectDescs(const Value& effects, int level);
  // One for each effect of the skill. An effect's id gives its one description.
  static std::vector<std::string> getEffectDescs(std::string_view skillId, int level, const Value& style = {});
  // Of either kind of effect; empty for an unknown one.
  static std::string getEffectDescByEffectId(std::string_view effectId, int level, const Value& style = {});
  static std::string getAttrEffectDesc(std::string_view effectId, int level = 1, const Value& style = {});
  // The effect's (first) value as it is shown.
  static std::optional<std::string> getAddNumByConfig(std::string_view effectId, int level);

 private:
  Value _config;
};

}  // namespace develop
