#include "qel/gameplay/heroes/hero/team/CombatSystem.h"

#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/heroes/hero/model/HeroList.h"
#include "qel/gameplay/heroes/hero/team/TeamBook.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"

int64_t CombatSystem::getSimpleTeamCombat(std::string_view teamType, std::string_view env) const {
  return _developSystem->getTeamBook()->getTeamCombat(teamType, env);
}

int64_t CombatSystem::getHeroCombatInTeam(std::string_view heroId, std::string_view env) const {
  const Hero* hero = _developSystem->getPlayer()->getHeroList()->getHeroById(heroId);
  return hero ? hero->getCombat(env) : 0;
}

void CombatSystem::createAttrEffect(const std::vector<std::string>& skillIds, const Callback<void()>& function) const {
  _developSystem->getPlayer()->withSkillEffects(skillIds, function);
}
