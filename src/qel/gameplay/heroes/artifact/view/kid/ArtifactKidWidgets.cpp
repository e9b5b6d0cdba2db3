#include "qel/gameplay/heroes/artifact/view/kid/ArtifactKidWidgets.h"

#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/widgets/Layouts.h"
#include "foundation/Format.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/assets/roles/RoleFigure.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/assets/style/PictureNames.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/base/text/Phrases.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/heroes/hero/controller/SkillSystem.h"

namespace {

std::vector<HeroAttrTypeConfig::Shown> listKidAttributes(const KidRules::Skill& skill) {
  std::vector<HeroAttrTypeConfig::Shown> shown;
  const Value byRange = SkillSystem::parseAttrEffectBySkill(skill.id, skill.level, true);
  for (const auto& [range, attributes] : byRange.entries())
    for (const Value& attribute : attributes.items())
      shown.push_back(
          HeroAttrTypeConfig::changeAttrForShow(attribute["attrType"].text(), attribute["attrNum"].asNumber(), true));
  return shown;
}

}  // namespace

Ref<Node> ArtifactKidNameWidget::createWidgetNode() { return Layouts::load("asset/ui/artifactKidNameWidget.csb"); }

void ArtifactKidNameWidget::setupData(ArtifactKidSex sexTag, std::string_view nameStr) {
  refreshSex(sexTag);
  setText("txt_name", nameStr.empty() ? Strings::get("Kid_NoName") : nameStr);
}

void ArtifactKidNameWidget::refreshSex(ArtifactKidSex sexTag) {
  child<Image>("bg")->setPicture(StringFormat("img_artifact_kid_name_{}.png", static_cast<int>(sexTag)));
  child<Text>("txt_name")
      ->setLook({.outline = TextLook::Outline{Color::hex(sexTag == ArtifactKidSex::kBoy ? 0x358fb2 : 0xdf5582), 2}});
}

Ref<Node> ArtifactKidRarityWidget::createWidgetNode() { return Layouts::load("asset/ui/artifactKidRarityWidget.csb"); }

void ArtifactKidRarityWidget::setupData(std::optional<int> rarity) {
  if (!rarity || rarity == _rarity) return;
  _rarity = rarity;
  child<Image>("img_rarity")->setPicture(GameStyle::getKidRarePicName(*rarity));
  setText("txt_rarity", Strings::get("Kid_" + std::to_string(*rarity)));
}

// The sex isn't needed, since each appearance belongs to one sex.
void ArtifactKidRoleWidget::setupData(ArtifactKidSex, const std::string& appearanceId) {
  if (appearanceId == _appearanceId) return;
  _appearanceId = appearanceId;
  getView()->removeAllChildren();
  if (const Ref<RoleFigure> figure = RoleFactory::createRoleBehavioralAnim(appearanceId)) getView()->addChild(figure);
}

void KidLines::add(Node* place, const KidRules::Skill& skill, bool isVer, bool isAlign) {
  for (const auto& [name, value] : listKidAttributes(skill)) {
    const Ref<Node> line = Layouts::load("asset/ui/artifact/kid_line.csb");
    const auto before = static_cast<float>(place->getChildren().size());
    Node* number = line->child("txt_value");
    line->setName(StringFormat("line{}", place->getChildren().size() + 1));
    line->setText("txt_name", name);
    line->setText("txt_value", "+" + value);
    if (isAlign)
      GameStyle::arrangeWidgetsHorizontally({line->child("txt_name"), 8, number});
    else
      number->setPosition((isVer ? place->getWidth() : line->getWidth()) - number->getWidth(), number->getPosition().y);
    line->setPosition(isVer ? 0 : before * line->getWidth(),
                      place->getHeight() - line->getHeight() * (isVer ? before + 1 : 1));
    place->addChild(line);
  }
}

std::string KidLines::describe(const KidRules::Skill& skill) {
  std::string words;
  for (const auto& [name, value] : listKidAttributes(skill))
    words = Phrases::list(words, StringFormat("{} +{}", name, value));
  return words.empty() ? Strings::get("Kid_NoGraduateSkill") : words;
}
