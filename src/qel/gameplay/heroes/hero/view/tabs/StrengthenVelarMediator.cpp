/*
 * Shows the skill in the kVelar slot at its current level, and beneath it the step to the next
 * level or a note that the top is reached. A locked skill counts as level 0, so waking it is drawn
 * as the step to level 1. planStep and onClickRaise both branch on the lock, so that the request
 * sent is the one that was checked.
 */
#include "qel/gameplay/heroes/hero/view/tabs/StrengthenVelarMediator.h"

#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/HeroCombatRise.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroUpgrades.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"

bool StrengthenVelarMediator::isFor(const Hero& hero) { return hero.getSkill(SkillSlot::kVelar) != nullptr; }

void StrengthenVelarMediator::onSetup() {
  for (const char* section : {"now", "step"}) HeroParts::styleSectionTitle(child(section));
  _button = bindWidget<TwoLevelMainButton>("step.button", {.onClick = bind(&StrengthenVelarMediator::onClickRaise)});
}

const HeroDevelopSkill* StrengthenVelarMediator::getSkill() const {
  // Null without a hero, and also for a hero without this skill. refreshView stops on null;
  // planStep and showStep use the result unchecked and rely on that.
  return getHero() ? getHero()->getSkill(SkillSlot::kVelar) : nullptr;
}

void StrengthenVelarMediator::refreshView() {
  const HeroDevelopSkill* skill = getSkill();
  if (!skill) return;
  const int level = skill->getLock() ? 0 : skill->getLevel(), most = getHero()->getVelar().getLevelMax();
  ui::putInto(child("icon"),
              IconFactory::createSkillIcon(Value::map({{"id", skill->getSkillId()}, {"isLock", level == 0}})), 0.9f);
  setText("txt_name", skill->getName());
  setText("txt_level", Strings::get("Strenghten_Text78", {{"level", StringFormat("{}/{}", level, most)}}));
  // A locked skill is described as at level 1, since level 0 stands for "not woken" and is no
  // level of the skill.
  ui::writeInto(child("desc"), skill->getDesc(std::max(1, level)), 17, Color::hex(0xc8d6f2));
  ui::writeInto(child("now.text"),
                level == 0 ? Strings::get("Strengthen_VelarAsleep")
                           : HeroParts::joinLines(develop::SkillPrototype::getEffectDescs(skill->getSkillId(), level)));
  // With a top level of 5, a skill at 4 shows the step to 5, and one at 5 shows "top" instead.
  child("step")->setVisible(level < most);
  child("top")->setVisible(level >= most);
  if (level < most) showStep(level + 1);
}

void StrengthenVelarMediator::showStep(int level) {
  const Raise raise = planStep();
  ui::writeInto(child("step.text"),
                HeroParts::joinLines(develop::SkillPrototype::getEffectDescs(getSkill()->getSkillId(), level)), 19,
                Color::hex(0x8cf06a));
  HeroParts::showMaterials(*this, child("step.materials"), raise.costs);
  // The list counts from 0 and `level` is the one to be reached, so waking the skill, level 1,
  // reads entry 0.
  const Value needs = getHero()->getVelar().getUpgrade()[level - 1];
  setText("step.txt_needs", Strings::get(needs["innerPage"] ? "Strengthen_NeedsStarAndPage" : "Strengthen_NeedsStar",
                                         {{"star", needs["star"]}, {"page", needs["innerPage"]}}));
  // The colour follows isAllowed, while the button below follows canRaise.
  child<Text>("step.txt_needs")->setTextColor(Color::hex(raise.isAllowed() ? 0x8cf06a : 0xff7a6e));
  _button->setButtonName(Strings::get(level == 1 ? "Strengthen_Wake" : "Strengthen_Raise"));
  child("step.button")->setGray(!canRaise(raise));
}

Raise StrengthenVelarMediator::planStep() const {
  return getSkill()->getLock() ? HeroGrowth::planSkillUnlock(_heroLookups->getStrength(), _heroId, SkillSlot::kVelar)
                               : HeroGrowth::planVelarUp(_heroLookups->getStrength(), _heroId);
}

void StrengthenVelarMediator::onClickRaise() {
  if (!checkRaise(planStep())) return;
  // Has to come before the request, while the hero's strength is still that from before the step.
  _combatRise->saveHeroCombat(_heroId);
  if (getSkill()->getLock())
    _upgrades->requestUnLockHeroVelarSkill(_heroId, SkillSlot::kVelar);
  else
    _upgrades->requestHeroVelarSkillUp(_heroId);
}
