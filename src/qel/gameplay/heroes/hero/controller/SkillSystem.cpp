#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/model/Hero.h"
#include "qel/gameplay/heroes/hero/model/HeroList.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/gameplay/player/develop/model/Player.h"
#include "qel/rules/strength/HeroFighter.h"

std::vector<std::string> SkillSystem::getSkillShowList(std::string_view heroId) {
  const HeroPrototype* prototype = HeroPrototype::find(heroId);
  std::vector<std::string> slotIds;
  for (const Value& slotId : ConfigReader::getConfigValue("Hero_SkillShowOrder").items())
    if (prototype && !prototype->getInitSkillIdBySlot(slotId.text()).empty()) slotIds.push_back(slotId.asText());
  return slotIds;
}

const HeroDevelopSkill* SkillSystem::getSkillBySlotId(std::string_view heroId, std::string_view slotId) const {
  const Hero* hero = _developSystem->getPlayer()->getHeroList()->getHeroById(heroId);
  return hero ? hero->getSkill(slotId) : nullptr;
}

const HeroDevelopSkill* SkillSystem::getVelarSkill(std::string_view heroId) const {
  return getSkillBySlotId(heroId, SkillSlot::kVelar);
}

std::string SkillSystem::getFightingSkillId(const Hero& hero, const Skill& skill) const {
  return getFightingSkill(_developSystem->getPlayer()->getStrength(), hero.getStrength(), skill.getSkillId());
}

std::vector<ShowSkillData> SkillSystem::getShowSkillDatas(std::string_view heroId) const {
  const Hero* hero = _developSystem->getPlayer()->getHeroList()->getHeroById(heroId);
  std::vector<ShowSkillData> skills;
  for (const std::string& slotId : getSkillShowList(heroId))
    if (const Skill* own = hero ? hero->getSkill(slotId) : nullptr)
      skills.push_back({own->getLock(), own->getLevel(), getFightingSkillId(*hero, *own), slotId});
    else
      skills.push_back({.id = HeroPrototype::find(heroId)->getInitSkillIdBySlot(slotId), .soldId = slotId});
  return skills;
}

std::vector<std::string> SkillSystem::getAnimSkillIds(std::string_view heroId) {
  std::vector<std::string> skillIds;
  for (const std::string& slotId : getSkillShowList(heroId))
    skillIds.push_back(HeroPrototype::find(heroId)->getInitSkillIdBySlot(slotId));
  return skillIds;
}

SkillSystem::SlotKind SkillSystem::getSkillTypeBySlotId(std::string_view slotId) {
  for (const auto& [column, slotIds] : ConfigReader::getConfigValue("Hero_SkillSlot").entries())
    for (size_t i = 0; i < slotIds.size(); ++i)
      if (slotIds[i].text() == slotId) return {column, static_cast<int>(i) + 1};
  return {slotId == SkillSlot::kVelar ? "StarSkill" : "UniqueSkill"};
}

std::string SkillSystem::getSkillTypeName(std::string_view type) {
  return type.empty() ? "" : Strings::get("SkillType_" + std::string(type));
}

SkillSystem::SkillEffectDesc SkillSystem::getSkillEffectDesc(std::string_view skillId, int level) {
  const develop::SkillPrototype* skill = develop::SkillPrototype::find(skillId);
  if (!skill) return {};
  // The effects of a locked skill are described as they will be at level 1.
  const int shownLevel = std::max(level, 1);
  return {Skill::getDescByConfig(skill->getConfig(), level),
          develop::SkillPrototype::getEffectDescs(skillId, shownLevel), skill->getBattleEffectsDesc(shownLevel)};
}
