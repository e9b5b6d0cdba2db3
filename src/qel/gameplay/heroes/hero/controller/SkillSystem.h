#pragma once

#include "qel/gameplay/heroes/hero/model/HeroShowData.h"
#include "qel/gameplay/heroes/hero/model/skill/Skill.h"
#include "qel/rules/heroes/SkillRules.h"
#include "vosk/Actor.h"

class DevelopSystem;
class Hero;

// The heroes' skills by their slots, and what the player reads of a skill.
class SkillSystem : public Actor {
 public:
  // His slots in the order in which screens show them; a heroine's star skill isn't among them.
  static std::vector<std::string> getSkillShowList(std::string_view heroId);
  // Null when he isn't owned or lacks the slot.
  const HeroDevelopSkill* getSkillBySlotId(std::string_view heroId, std::string_view slotId) const;
  const HeroDevelopSkill* getVelarSkill(std::string_view heroId) const;
  // What he fights with from that slot of his.
  std::string getFightingSkillId(const Hero& hero, const Skill& skill) const;
  // All locked for a hero that the player lacks.
  std::vector<ShowSkillData> getShowSkillDatas(std::string_view heroId) const;
  // Those that his showcase plays.
  static std::vector<std::string> getAnimSkillIds(std::string_view heroId);

  // Where "HeroBase" holds the slot's skill: the column, and in a list the place, from 1.
  struct SlotKind {
    std::string column;
    std::optional<int> index;
  };
  static SlotKind getSkillTypeBySlotId(std::string_view slotId);

  static std::string getSkillTypeName(std::string_view type);
  // Types have texts, no clips.
  static std::string getSkillTypeAnim(std::string_view /*skillId*/) { return {}; }
  struct SkillEffectDesc {
    std::string config;
    std::vector<std::string> effect, battle;
  };
  static SkillEffectDesc getSkillEffectDesc(std::string_view skillId, int level);
  // By whom they reach, its attributes: a map from kind to number, or a list of {`attrType`, `attrNum`}.
  static Value parseAttrEffectBySkill(std::string_view skillId, int level, bool asList = false) {
    return SkillRules::getAttributes(skillId, level, asList);
  }

 private:
  Inject<DevelopSystem> _developSystem{this};
};
