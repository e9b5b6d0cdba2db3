#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidSkillWidget.h"

#include "engine/nodes/Image.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureBuilders.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidWidgets.h"

void ArtifactKidSkillWidget::setupView(Node* parent) {
  GameStyle::resizeWithParts(getView(), parent->getContentSize());
  parent->addChild(Ref<Node>(getView()));
}

void ArtifactKidSkillWidget::setupData(const std::string& target, const KidRules::Skill& innateSkill,
                                       const Appended& appendSkill) {
  refreshTarget(target);
  refreshInnateSkill(innateSkill);
  refreshAppendSkill(appendSkill);
}

void ArtifactKidSkillWidget::refreshTarget(const std::string& target) {
  if (target.empty() || target == _target) return;
  _target = target;
  child("target")->removeAllChildren();
  GameStyle::addToCenterWithAutoScale(child("target"), GameStyle::createSkillEffectTargetPic(target));
  setText("txt_target", ArtifactParts::getRangeText(target));
}

void ArtifactKidSkillWidget::refreshInnateSkill(const KidRules::Skill& skill) {
  if (!skill || (skill.id == _innateSkill.id && skill.level == _innateSkill.level)) return;
  _innateSkill = skill;
  child("innate")->removeAllChildren();
  KidLines::add(child("innate"), skill, _style.isVer, _style.isAlign);
}

void ArtifactKidSkillWidget::refreshAppendSkill(const Appended& appended) {
  if (std::holds_alternative<std::monostate>(appended)) return;
  const auto* skill = std::get_if<KidRules::Skill>(&appended);
  child("append")->setVisible(skill);
  child("txt_empty")->setVisible(!skill);
  if (!skill) return setText("txt_empty", std::get<std::string>(appended));
  child("append")->removeAllChildren();
  KidLines::add(child("append"), *skill, true, _style.isAlign);
}
