#pragma once

#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/rules/heroes/HeroPrototype.h"

// Heroes and skills as the tables have them, owned or not. Each is made once and shared. An unknown id gives null.
class PrototypeFactory {
 public:
  static const PrototypeFactory* getInstance() {
    static const PrototypeFactory factory;
    return &factory;
  }
  const HeroPrototype* getHeroPrototype(std::string_view heroId) const { return HeroPrototype::find(heroId); }
  const develop::SkillPrototype* getSkillPrototype(std::string_view skillId) const {
    return develop::SkillPrototype::find(skillId);
  }
};
