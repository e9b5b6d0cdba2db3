/*
 * Compares the special skill's present level with the next one, lists the costs and sends the
 * request to raise it. The school found in enterWithData serves the cards, the costs and the
 * button. Pressing the button checks first the skill's condition, then the costs, and only then
 * sends the request. The popup doesn't close on the press but when the success event arrives.
 */
#include "qel/gameplay/heroes/garageKit/view/GarageKitSkillUpMediator.h"

#include "engine/nodes/Text.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/gameplay/heroes/garageKit/GarageKitEvents.h"
#include "qel/gameplay/heroes/garageKit/controller/GarageKitSystem.h"
#include "qel/gameplay/heroes/garageKit/view/GarageKitParts.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroParts.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/toast/ToastEvent.h"

void GarageKitSkillUpMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _school = _garageKitSystem->getSchoolById(data["schoolId"].text());
  // Leaves before anything reads the school or asks for a level above the highest.
  if (!_school || _school->getSpecialSkillIsMaxLv()) return close();
  bindFrame(Strings::get("GarageKit_SkillTitle"));
  showLevel(child("main.now"), _school->getCurrSpecialSkillLevel());
  showLevel(child("main.next"), _school->getCurrSpecialSkillLevel() + 1);
  bindWidget<CostLineWidget>("main.cost",
                             {.costs = getCosts(), .style = {.ground = Ground::kLight, .showsHeld = true}});
  bindWidget<TwoLevelMainButton>("main.btn_raise", {.text = Strings::get("GarageKit_Raise"),
                                                    .onClick = bind(&GarageKitSkillUpMediator::onClickRaise)});
  // The button only looks disabled. It can still be pressed, and onClickRaise then tells the
  // player what is missing.
  child("main.btn_raise")->setGray(!_school->getSkillCanUpById(_school->getCurLvSpecialSkillId()));
  mapEventListener(EVT_GARAGE_KIT_SPECIAL_SKILL_UPSTAR_SUCC, &GarageKitSkillUpMediator::onRisen);
}

void GarageKitSkillUpMediator::showLevel(Node* card, int level) {
  const GarageKitSchoolSkill& skill = _school->getSpecialSkill();
  GarageKitParts::showSkillIcon(card->child("icon"), skill, 0.76f);
  // showSkillIcon goes by the level the skill has now, which would make both cards grey at level
  // 0. Setting it again by the card's own level leaves the card for level 1 in colour.
  card->child("icon")->setGray(level == 0);
  GarageKitParts::showSkillName(card->child<Text>("txt_name"), skill, level);
  const std::string_view skillId = skill.getSkillIds()[level - 1].text();
  card->setText("txt_effect", level == 0
                                  ? Strings::get("GarageKit_NotLearnt")
                                  : HeroParts::joinLines(develop::SkillPrototype::getEffectDescs(skillId, level)));
}

// The costs are looked up by the present level, not by the one to be reached.
const Value& GarageKitSkillUpMediator::getCosts() const {
  return _school->getSpecialSkillUpCostItemList(_school->getCurrSpecialSkillLevel());
}

void GarageKitSkillUpMediator::onClickRaise() {
  if (!_school->getSkillCanUpById(_school->getCurLvSpecialSkillId()))
    return void(dispatch(ShowTipEvent(Strings::find(kSpecialSkillWaitsForBasic))));
  // If the held items don't cover the costs, no request is sent.
  if (_bagSystem->checkCostsEnough(getCosts(), Shortage::kSource))
    _garageKitSystem->requestRaiseSpecialSkill(_school->getId());
}
