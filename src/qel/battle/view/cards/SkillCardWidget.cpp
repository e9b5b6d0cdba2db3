#include "qel/battle/view/cards/SkillCardWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"
#include "qel/battle/view/BattleTexts.h"
#include "qel/battle/view/BattleViewContext.h"
#include "qel/battle/view/BattleViewEvents.h"
#include "qel/battle/view/field/BattleRoleModel.h"
#include "qel/battle/view/hud/RoleTip.h"

namespace {

constexpr int kPlayTag = 71;
constexpr double kThousandth = 0.001;
constexpr Color kCostFrames[] = {Color::hex(0xe8eef8), Color::hex(0x7be04a), Color::hex(0x38a8ff)};

}  // namespace

Ref<Node> SkillCardWidget::createWidgetNode() { return Layouts::load("asset/ui/SkillCardWidget.csb"); }

SkillCardWidget::SkillCardWidget(Node* node, const Options&) : BattleCardWidget(node) {}

void SkillCardWidget::onDispose() {
  setUseState(CardUseState::Removed);
  if (_owner && _owner->getViewContext())
    _owner->getViewContext()->removeEventListener(EVT_BATTLE_ENERGY_CHANGED, {this, &SkillCardWidget::onEnergyChanged});
  getView()->stopAllActions();
  getView()->removeFromParent();
  BattleCardWidget::onDispose();
}

void SkillCardWidget::setupCardInfo(const SkillCardInfo& info, const BattleRoleModel& actor, SkillCardOwner* owner) {
  _owner = owner;
  _id = info.id;
  _actor = info.actor;
  _actorProtoId = actor.getProtoId();
  _feature = info.feature;
  _rawCost = info.rawCost * kThousandth;
  BattleViewContext* context = owner->getViewContext();
  context->addEventListener(EVT_BATTLE_ENERGY_CHANGED, {this, &SkillCardWidget::onEnergyChanged});

  child("main.energyNode")->setVisible(context->getValue("EnergyMode").isOn());
  _costText = BattleTexts::createNumber("zd_nengliangshu", "", 26);
  child("main.energyNode")->addChild(_costText, 2);
  _costText->setScale(0.95f);
  _costText->setSkew({0, 10});
  _costText->setPosition(child("main.energyNode.energy")->getPosition() + Vec2{-1, -1});
  const std::string icon = actor.getModelConfig()["Icon"].asText();
  reloadIconImage(icon.empty() ? RoleFactory::createRolePicPath(actor.getModelId(), RolePicType::kMiddleHead) : icon);
  // The skill's icon tells the cards of one fighter apart.
  if (!ConfigReader::getDataByNameIdAndKey("Skill", _id, "Icon").text().empty()) {
    child<Image>("main.skill")->setPicture(GameStyle::getSkillIconPath(_id));
    child("main.skill")->setVisible(true);
  }
  setStars(actor);
  setCost(info.cost * kThousandth);
  if (_feature == "F3") {
    _featureClip = Clip::create("frame_zhandoutexiaoxiugai", kBattleClips);
    _featureClip->setPosition(child("main")->getWidth() / 2, child("main")->getHeight() / 2);
    child("main")->addChild(_featureClip, 5);
  }
  const size_t level = std::min<size_t>(2, std::max(1.0, _rawCost) - 1);
  child("main.border")->setColor(kCostFrames[level]);
  updateDisabledState();
}

void SkillCardWidget::setStars(const BattleRoleModel& actor) {
  const UnitDescription& unit = actor.getUnit();
  const int stars = unit.star.asInt32();
  const float step = stars >= 7 ? 10 : stars == 6 ? 12 : stars == 5 ? 15 : 20;
  for (int i = 1; i <= 7; ++i) {
    auto* star = getView()->child<Image>(StringFormat("main.star.s{}", i));
    if (!star) continue;
    star->setVisible(i <= stars);
    star->setPicture(starPicture(i, unit.innerAttrPage.asInt32(), unit.innerAttrFull.isOn()));
    star->setPosition(step * static_cast<float>(i - 1), 0);
  }
}

void SkillCardWidget::setCost(double cost) {
  if (cost == std::exchange(_cost, cost)) return;
  _costText->setString(StringFormat("{}", static_cast<int64_t>(cost)));
}

bool SkillCardWidget::isAnimating() const { return getView()->getActionByTag(kPlayTag) != nullptr; }

void SkillCardWidget::willBeUsed() {
  setUseState(CardUseState::InUse);
  BattleViewContext* context = _owner->getViewContext();
  getView()->stopAllActions();
  auto end = act::call([weak = WeakRef<SkillCardWidget>(this)] {
    if (weak && weak->getUseState() == CardUseState::Used) weak->hideUsed();
  });
  getView()->runAction(context
                           ->pace(act::sequence({act::spawn({act::scaleTo(0.1f, 1.13f), act::fadeTo(0.1f, 180)}),
                                                 act::delay(0.2f), end}))
                           ->tagWith(kPlayTag));
}

void SkillCardWidget::setStatus(std::string_view status) {
  if (status == "in-use") {
    setUseState(CardUseState::InUse);
  } else if (status == "used") {
    setUseState(CardUseState::Used);
    if (!isAnimating()) hideUsed();
  } else if (status == "norm") {
    resetCard();
    setUseState(CardUseState::Normal);
  }
}

void SkillCardWidget::hideUsed() {
  getView()->setScale(1);
  getView()->setOpacity(255);
  setVisible(false);
}

void SkillCardWidget::shake() {
  resetCard();
  setUseState(CardUseState::Normal);
  getView()->runAction(act::sequence({act::moveBy(0.04f, {-6, 0}), act::moveBy(0.08f, {12, 0}),
                                      act::moveBy(0.08f, {-12, 0}), act::moveBy(0.04f, {6, 0})}));
}

void SkillCardWidget::resetCard() {
  if (getUseState() == CardUseState::Removed || getUseState() == CardUseState::Used) return;
  getView()->stopAllActions();
  getView()->setScale(1);
  getView()->setOpacity(255);
  restoreNormalState(Vec2{0, 0});
  setVisible(true);
  updateDisabledState();
}

void SkillCardWidget::remove() {
  if (isAnimating()) return;
  setUseState(CardUseState::Removed);
  if (_owner) _owner->releaseCard(*this);
}

void SkillCardWidget::onEnergyChanged(const Event& event) {
  _energy = event.getData().asNumber();
  if (!isNormalState()) return;
  _isEnergyEnough = _cost <= _energy;
  showEnergyBadge();
}

void SkillCardWidget::showEnergyBadge() {
  child("main.energyNode")->setGray(!_isEnergyEnough);
  child("main.dim")->setVisible(!_isEnergyEnough);
}

void SkillCardWidget::refreshBuffState(const BattleRoleModel& actor) {
  const bool isNumbed = actor.hasBuffStatus("NUMBED");
  setCost(_rawCost + (isNumbed ? 1 : 0));
  child<Image>("main.energyNode.energy")->setPicture(isNumbed ? "zd_power_bgh.png" : "zd_power_bg.png");
  const BuffEffectInfo* sealed = actor.getBuffStatus("CARD_SEALED");
  const auto seal = sealed ? sealed->sealedCards.find(_id) : decltype(sealed->sealedCards.find(_id))();
  const bool isSealed = sealed && seal != sealed->sealedCards.end() && seal->second > 0;
  _isBuffLocked = isSealed || actor.hasBuffStatus("DAZED") || actor.hasBuffStatus("FROZEN");
  child("main.locked")->setVisible(_isBuffLocked);
  updateDisabledState();
}

void SkillCardWidget::setPlusDisableState(bool isDisabled) {
  _isPlusDisabled = isDisabled;
  updateDisabledState();
}

void SkillCardWidget::updateDisabledState() {
  const bool isDim = _isPlusDisabled || _isBuffLocked;
  child("main")->setColorTransform({1, 1, 1, isDim ? 0.4f : 1});
  if (_featureClip) _featureClip->setVisible(!_isPlusDisabled);
  showEnergyBadge();
}

void SkillCardWidget::explain(RoleTip& tip) const {
  const Value& skill = ConfigReader::getRecordById("Skill", _id);
  if (skill) tip.show(*getView(), Strings::get(skill["Name"].text()), Strings::get(skill["Desc"].text()));
}

void SkillCardWidget::setVisible(bool isVisible) {
  getView()->setVisible(isVisible);
  if (_owner) _owner->onCardVisible(*this, isVisible);
}
