#include "qel/gameplay/heroes/hero/view/tabs/StrengthenSkillMediator.h"

#include "engine/widgets/ScrollViews.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/actions/ActionLibrary.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/HeroEvents.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/gameplay/heroes/hero/controller/HeroLookups.h"
#include "qel/gameplay/heroes/hero/controller/HeroRedPoints.h"
#include "qel/gameplay/heroes/hero/controller/HeroUpgrades.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"
#include "qel/gameplay/heroes/hero/view/strengthen/StrengthenMediator.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/gameplay/shared/popups/BuyTimesMediator.h"

void StrengthenSkillMediator::onSetup() {
  bindWidget<TwoLevelMainButton>("btn_all", {.text = Strings::get("Strengthen_RaiseAll"),
                                             .onClick = bind(&StrengthenSkillMediator::onClickRaiseAll)});
  ui::onTap(*this, child("points.btn_buy"), [this] { onClickBuy(); });
  ui::putInto(child("points.icon"), IconFactory::createSimplePic(CurrencyIdKind::kSkillPoint, 40));
  mapEventListener(EVT_BUYSKILLPOINT_SUCC, &StrengthenSkillMediator::onPointsBought);
}

void StrengthenSkillMediator::onHeroChanged() {
  auto* list = child<ListView>("list");
  list->removeAllItems();
  for (const std::string& slotId : SkillSystem::getSkillShowList(_heroId)) {
    Ref<Node> row = ui::copyOf(child("clone_row"), slotId);
    for (const char* button : {"btn_up", "btn_unlock"})
      ui::onTap(*this, row->child(button), [=, this] { onClickSkill(slotId); });
    ui::onTap(*this, row->child("icon"), [=, this] { onClickIcon(slotId); });
    list->pushItem(row);
  }
}

void StrengthenSkillMediator::refreshView() {
  if (!getHero()) return;
  for (const Ref<Node>& row : child<ListView>("list")->getItems())
    if (const HeroDevelopSkill* skill = getHero()->getSkill(row->getName())) fillRow(row.get(), *skill);
  setText("points.txt", std::to_string(_bagSystem->getSkillPoint()));
  child("btn_all")->setGray(!canRaise(planFirstOfAll()));
}

void StrengthenSkillMediator::fillRow(Node* row, const HeroDevelopSkill& skill) {
  const std::string& slotId = skill.getSlotId();
  const Raise step = planStep(slotId);
  const bool isLocked = skill.getLock(), isAtTop = step.problem == RaiseProblem::kAtTop;
  const std::string skillId = _skillSystem->getFightingSkillId(*getHero(), skill);
  ui::putInto(row->child("icon"), IconFactory::createSkillIcon(Value::map({{"id", skillId}, {"isLock", isLocked}})),
              0.68f);
  row->setText("txt_name", Strings::get(SkillRules::getConfig(skillId)["Name"].text()));
  row->setText("txt_type", SkillSystem::getSkillTypeName(skill.getType()));
  row->setText("txt_level", isLocked ? "" : Strings::get("Strenghten_Text78", {{"level", skill.getLevel()}}));
  row->child("btn_unlock")->setVisible(isLocked && step.isAllowed());
  row->child("btn_up")->setVisible(!isLocked && !isAtTop);
  row->child("btn_up")->setGray(!canRaise(step));
  row->child("cost")->setVisible(!isLocked && !isAtTop);
  fillCostLine(*this, row->child("cost"), makeCost("IR_Gold", step.getCost("IR_Gold")),
               {.align = TextAlign::kRight, .fontSize = 18});
  const int star = getHero()->getPrototype().getUnLockStarBySkill(slotId);
  row->setText("txt_note", isAtTop                         ? Strings::get("Strengthen_Max")
                           : isLocked && !step.isAllowed() ? Strings::get("Strengthen_OpensAtStar", {{"star", star}})
                                                           : "");
  row->child("red_point")
      ->setVisible(isLocked ? step.isAllowed() : _redPoints->hasRedPointBySkillLevelUp(_heroId, slotId));
}

Raise StrengthenSkillMediator::planStep(const std::string& slotId) const {
  const HeroDevelopSkill* skill = getHero()->getSkill(slotId);
  return skill && skill->getLock() ? HeroGrowth::planSkillUnlock(_heroLookups->getStrength(), _heroId, slotId)
                                   : HeroGrowth::planSkillUp(_heroLookups->getStrength(), _heroId, slotId);
}

Raise StrengthenSkillMediator::planFirstOfAll() const {
  Raise nearest{RaiseProblem::kSkillLocked};
  for (const std::string& slotId : SkillSystem::getSkillShowList(_heroId)) {
    const Raise step = HeroGrowth::planSkillUp(_heroLookups->getStrength(), _heroId, slotId);
    if (canRaise(step)) return step;
    if (!nearest.isAllowed() && step.problem != RaiseProblem::kSkillLocked) nearest = step;
  }
  return nearest;
}

bool StrengthenSkillMediator::checkSkillRaise(const Raise& raise) {
  if (!raise.isAllowed() || _bagSystem->getSkillPoint() >= raise.getCost(CurrencyIdKind::kSkillPoint))
    return checkRaise(raise);
  onClickBuy();
  return false;
}

void StrengthenSkillMediator::onClickSkill(const std::string& slotId) {
  if (!checkSkillRaise(planStep(slotId))) return;
  const auto pulse = whileAlive([this, slotId] {
    if (Node* label = getView()->child("list." + slotId + ".txt_level")) HeroArt::runNumberChangeAnim(label);
  });
  if (getHero()->getSkill(slotId)->getLock())
    _upgrades->requestUnLockHeroSkill(_heroId, slotId, pulse);
  else
    _upgrades->requestHeroSkillUp(_heroId, slotId, pulse);
}

void StrengthenSkillMediator::onClickIcon(const std::string& slotId) {
  if (const HeroDevelopSkill* skill = getHero()->getSkill(slotId))
    _parent->showSkillCard(_skillSystem->getFightingSkillId(*getHero(), *skill), std::max(1, skill->getLevel()),
                           skill->getLock());
}

void StrengthenSkillMediator::onClickRaiseAll() {
  if (checkSkillRaise(planFirstOfAll())) _upgrades->heroSkillQuickLvUp(_heroId);
}

void StrengthenSkillMediator::onPointsBought() { HeroArt::runNumberChangeAnim(child("points.txt")); }

void StrengthenSkillMediator::onClickBuy() {
  const Ref<HeroUpgrades> upgrades(_upgrades.get());
  showPopup(*this,
            BuyTimes{.title = Strings::get("Strengthen_SkillPoints"),
                     .text = Strings::get("Strengthen_BuySkillPoints", {{"amount", upgrades->getSkillPointsPerBuy()}}),
                     .picture = IconFactory::createItemPicPath(CurrencyIdKind::kSkillPoint),
                     .priceOf = [=](int64_t) { return upgrades->getSkillPointPrice(); },
                     .onBuy = [=](BuyTimes::Order, Callback<void()> done) { upgrades->requestBuySkillPoint(done); }});
}
