#pragma once

#include "qel/gameplay/heroes/hero/model/HeroShowData.h"
#include "qel/gameplay/heroes/hero/model/skill/Skill.h"
#include "qel/rules/heroes/SkillRules.h"
#include "vosk/Actor.h"

class DevelopSystem;
class Hero;

// The heroes' skills by their slots, and what the player reads about a skill.
class SkillSystem : public Actor {
 public:
  // Returns the hero's slots in the order in which screens show them. A heroine's star skill isn't among them.
  static std::vector<std::string> getSkillShowList(std::string_view heroId);
  // Returns null if the player doesn't own the hero or the hero lacks the slot.
  const HeroDevelopSkill* getSkillBySlotId(std::string_view heroId, std::string_view slotId) const;
  const HeroDevelopSkill* getVelarSkill(std::string_view heroId) const;
  // Returns the skill that the hero uses in battles from that slot: `skill`, or the one that has replaced it.
  std::string getFightingSkillId(const Hero& hero, const Skill& skill) const;
  // Returns the skills in the slots of `getSkillShowList`. They are all locked if the player doesn't own the hero.
  std::vector<ShowSkillData> getShowSkillDatas(std::string_view heroId) const;
  // Returns the skills whose moves the hero shows off. Some of them have no move.
  static std::vector<std::string> getAnimSkillIds(std::string_view heroId);

  // The column of "HeroBase" that holds the skill of a slot. If the column is a list, `index` is the place in it, from
  // 1.
  struct SlotKind {
    std::string column;
    std::optional<int> index;
  };
  static SlotKind getSkillTypeBySlotId(std::string_view slotId);

  static std::string getSkillTypeName(std::string_view type);
  // Returns "", since skill types are shown as texts and not as clips.
  static std::string getSkillTypeAnim(std::string_view /*skillId*/) { return {}; }
  // What the player reads about a skill: its description, its effects, and what it does in a battle.
  struct SkillEffectDesc {
    std::string config;
    std::vector<std::string> effect, battle;
  };
  static SkillEffectDesc getSkillEffectDesc(std::string_view skillId, int level);
  // Returns the attributes that the skill gives, by the target that they reach: for each a map from attribute kind to
  // number, or with `asList` a list of {`attrType`, `attrNum`}.
  static Value parseAttrEffectBySkill(std::string_view skillId, int level, bool asList = false) {
    return SkillRules::getAttributes(skillId, level, asList);
  }

 private:
  Inject<DevelopSystem> _developSystem{this};
};
