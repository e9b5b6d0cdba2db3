#include "qel/gameplay/events/miniGame/view/breakout/BreakoutSkillCard.h"

#include "engine/drawing/Picture.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/Shorthand.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/gameplay/events/miniGame/view/GameEffects.h"

Ref<Node> BreakoutSkillCard::createWidgetNode() { return Layouts::load("asset/ui/SkillCardWidget.csb"); }

void BreakoutSkillCard::setupCardInfo(const Value& info, float activeTimeMs, double energy) {
  const Value& skill = ConfigReader::requireRecordById("Skill", info["skillId"]);
  _damage = info["dmg"].asInt();
  _cost = skill["Cost"].asNumber() / 1000;
  _activeTime = activeTimeMs;
  const std::string picture = skill["Image"].asText();
  child<Image>("main.icon")
      ->setPicture(Pictures::exists(picture) ? picture : "asset/heros/Model_H001/tx_portraitpic_Model_H001.png");
  const auto cost = make<NumberText>(Value(_cost).asText(), "asset/font/zd_nengliangshu.fnt", 22);
  cost->setSkew({0, 10});
  ui::putInto(getView()->findDescendant("energy"), cost, 0.95f);
  Node* stars = child("main.star");
  stars->removeAllChildren();
  stars->setScale(1);
  stars->setPosition(getSize().width / 2, getSize().height / 2 - 35);
  for (const float x : {-13.f, 0.f, 13.f}) GameEffects::addPicture(stars, "img_xingxign.png", {x, 0})->setScale(0.4f);
  _timer = getView()->schedule(bind(&BreakoutSkillCard::wait));
  doEnergyChanged(energy);
}

void BreakoutSkillCard::wait(float seconds) {
  if (_isPaused || (_waitedMs += seconds * 1000) < _activeTime) return;
  _isActivated = true;
  getView()->unschedule(_timer);
  refreshDisabled();
}

void BreakoutSkillCard::doEnergyChanged(double energy) {
  _isCovered = _cost <= energy;
  refreshDisabled();
}

void BreakoutSkillCard::refreshDisabled() {
  if (_useState != UseState::Normal) return;
  _isDisabled = !_isCovered || !_isActivated;
  getView()->setGray(_isDisabled);
}

void BreakoutSkillCard::willBeUsed() {
  _useState = UseState::InUse;
  child("main.star")->setOpacity(100);
  getView()->runAction(act::spawn({act::scaleTo(0.2f, 1.1f), act::fadeTo(0.2f, 100)}));
}

void BreakoutSkillCard::onDispose() {
  _useState = UseState::Removed;
  if (getView()->isRunning()) getView()->removeFromParent();
  BaseWidget::onDispose();
}
