#include "qel/gameplay/trade/recruit/view/prize/LimitRecruitHeroSkillWidget.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "foundation/Format.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/base/systems/RewardSystem.h"
#include "qel/gameplay/heroes/hero/controller/HeroProfiles.h"
#include "qel/gameplay/heroes/hero/view/widgets/HeroSkillShowWidget.h"
#include "qel/gameplay/trade/recruit/view/parts/RecruitLook.h"

namespace {

struct ShownSkill {
  // The position among the hero's skills, counting from 0.
  size_t entry;
  const char* move;
};
constexpr ShownSkill kShownSkills[] = {{0, "skill4"}, {1, "skill1"}, {3, "stand"}};
constexpr int kNextMoveTag = 1, kShowCardTag = 2;

}  // namespace

void LimitRecruitHeroSkillWidget::setupView(const Value& cardPosition) {
  _cardPosition = {static_cast<float>(cardPosition[0].asNumber(-400)),
                   static_cast<float>(cardPosition[1].asNumber(60))};
  setupNameAndRare();
  setupStage();
  setupSkills();
  changeBG();
}

void LimitRecruitHeroSkillWidget::setupStage() {
  constexpr int kLoopFrame = 66;
  _stage = RecruitLook::playOnce(child("stage"), "stage_choukadonghuaxin");
  _stage->setSpeed(2);
  const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(_hero["BattleModel"].text());
  figure->setAnchorPoint({0.5f, 0});
  _stage->getSlot("figure")->addChild(figure);
  _figure = figure.get();
  _stage->addFrameCallback(kLoopFrame, bind(&LimitRecruitHeroSkillWidget::runSkill));
}

void LimitRecruitHeroSkillWidget::setupSkills() {
  const HeroShowData hero = _heroProfiles->getHeroShowData(_heroId);
  for (size_t slot = 0; slot < std::size(kShownSkills); ++slot) {
    Node* place = child(StringFormat("skill_{}", slot + 1));
    place->setVisible(kShownSkills[slot].entry < hero.skills.size());
    if (!place->isVisible()) continue;
    _skillIds[slot] = hero.skills[kShownSkills[slot].entry].id;
    const Ref<IconWidget> icon =
        IconFactory::createSkillIcon(Value::map({{"id", _skillIds[slot]}}), {.isWidget = true, .singleShowIcon = true});
    ui::putInto(place->child("icon"), icon, 0.7f);
    icon->addTouchEventListener(whileAlive([this, slot](Node*, TouchEventType type) { onTouchSkill(slot, type); }));
    place->setText("txt_name", RewardSystem::getNameById(_skillIds[slot]));
  }
  markSlot(_selected);
}

void LimitRecruitHeroSkillWidget::runSkill() {
  getView()->stopActionByTag(kNextMoveTag);
  _figure->runAction(
      kShownSkills[_selected].move, whileAlive([this] {
        if (!getView()->isVisible()) return;
        getView()->runAction(act::sequence({act::delay(1), act::call(bind(&LimitRecruitHeroSkillWidget::runSkill))})
                                 ->tagWith(kNextMoveTag));
      }));
}

void LimitRecruitHeroSkillWidget::markSlot(size_t slot) {
  child("mark")->setPosition(child(StringFormat("skill_{}", slot + 1))->getPosition());
}

void LimitRecruitHeroSkillWidget::onTouchSkill(size_t slot, TouchEventType type) {
  if (type == TouchEventType::kMoved) return;
  hideSkillInfoView();
  if (type == TouchEventType::kBegan) {
    const auto show = whileAlive([this, slot] { showSkillInfoView(_skillIds[slot]); });
    getView()->runAction(act::sequence({act::delay(0.1f), act::call(show)})->tagWith(kShowCardTag));
  }
  if (type == TouchEventType::kEnded && std::exchange(_selected, slot) != slot) runSkill();
  markSlot(type == TouchEventType::kBegan ? slot : _selected);
}

void LimitRecruitHeroSkillWidget::showSkillInfoView(const std::string& skillId) {
  if (!_card) {
    const Ref<Node> node = HeroSkillShowWidget::createWidgetNode();
    node->setPosition(_cardPosition);
    getView()->addChild(node, 9);
    _card = bindWidget<HeroSkillShowWidget>(node.get());
  }
  _card->setVisible(true);
  _card->refreshView(Value::map({{"isLock", false}, {"level", 1}, {"heroId", _heroId}, {"skillId", skillId}}));
  _card->getView()->runAction(act::sequence({act::scaleTo(0.06f, 1.1f), act::scaleTo(0.06f, 1)}));
}

void LimitRecruitHeroSkillWidget::hideSkillInfoView() {
  getView()->stopActionByTag(kShowCardTag);
  if (_card) _card->setVisible(false);
}

void LimitRecruitHeroSkillWidget::updateView() { _stage->playFrom(1); }

void LimitRecruitHeroSkillWidget::resumeAnim() {
  setVisible(true);
  _figure->runStandAction();
  runSkill();
}

void LimitRecruitHeroSkillWidget::stopAnim() {
  hideSkillInfoView();
  getView()->stopActionByTag(kNextMoveTag);
  _stage->stop();
  _figure->stop();
  setVisible(false);
}
