#include "qel/gameplay/heroes/artifact/view/tips/ArtifactPointInfoTipMediator.h"

#include "qel/assets/Shorthand.h"
#include "qel/assets/icons/IconFactory.h"
#include "qel/assets/style/LayoutFunctions.h"
#include "qel/base/text/HeroAttrTypeConfig.h"
#include "qel/gameplay/heroes/artifact/ArtifactEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/gameplay/heroes/hero/model/skill/SkillPrototype.h"
#include "qel/gameplay/player/develop/controller/DevelopSystem.h"
#include "qel/rules/effects/Effects.h"

void ArtifactPointInfoTipMediator::enterWithData(const Value& data) {
  QelPopupViewMediator::enterWithData(data);
  _developSystem->savePlayerCombat();
  mapEventListener(EVT_CLOSEARTIFACTTIP_SUCC, &ArtifactPointInfoTipMediator::onCloseAsked);
  const ArtifactSystem& artifacts = *_developSystem->getArtifactSystem();
  const BasisArtifactPoint* point = artifacts.getPointById(data["artifactId"].text(), data["pointId"].text());
  if (!point) return close();

  setText("main.txt_name", point->getName());
  setText("main.txt_level",
          Strings::get("Artifact_Text79", {{"num1", point->getShowLevel()}, {"num2", point->getMaxLevel()}}));
  setText("main.txt_desc", point->getDesc());
  const Ref<IconWidget> icon = IconFactory::createArtifactPointIcon(
      ArtifactParts::describePointIcon(*artifacts.getArtifactById(data["artifactId"].text()), *point),
      {.hideLevel = true});
  icon->setScale(1.5f);
  child("main.icon")->addChild(icon);
  showAttributes(*point);
  showRarity(point->hasRareityEffect());
}

// Shows what the point gives now and at its next level. For a point at level 0, shows only what level 1 gives.
void ArtifactPointInfoTipMediator::showAttributes(const BasisArtifactPoint& point) {
  const int level = std::max(1, point.getShowLevel());
  const auto now = AttrEffectFormula::getAttrMapByEffectId(point.getAttrEffectIdByStage(), level);
  const auto next = AttrEffectFormula::getAttrMapByEffectId(point.getAttrEffectIdByStage(), level + 1);
  const auto toText = [](const AttrEffect& effect) {
    return " +" + HeroAttrTypeConfig::changePercentAttrNumStr(effect.attrType, effect.attrNum, true);
  };
  for (size_t i = 0; now && i < now->attrList.size(); ++i) {
    const Ref<Node> row = ui::copyOf(child("clone_row"), "row" + std::to_string(i + 1));
    row->setPosition(0, -row->getHeight() * static_cast<float>(i));
    row->setText("txt_attr", HeroAttrTypeConfig::getAttName(now->attrList[i].attrType));
    row->setText("txt_now", toText(now->attrList[i]));
    row->setText("txt_next", toText(next->attrList[i]));
    for (const char* part : {"arrow", "txt_next"})
      row->child(part)->setVisible(point.getShowState() == ArtifactPointShowState::kActive);
    GameStyle::autoArrangeWidgetsHorizontally(row.get(), 8);
    child("main.rows")->addChild(row);
  }
}

void ArtifactPointInfoTipMediator::showRarity(const std::string& effectId) {
  const Value& effect = ConfigReader::getRecordById("SkillAttrEffect", effectId);
  for (const char* part : {"main.rarity", "main.bg_wide"}) child(part)->setVisible(effect.isMap());
  child("main.bg")->setVisible(!effect);
  if (!effect) return;
  setText("main.rarity.txt_desc", develop::SkillPrototype::getAttrEffectDesc(effectId));
  const Ref<Node> mark = IconFactory::createRareIcon(effect["Value"][0].asInt32());
  mark->setScale(0.25f);
  child("main.rarity.mark")->addChild(mark);
  const std::string heroId = effect["AttrType"][0].asText();
  if (heroId == "H001" || heroId == "H016" || heroId == "H028")
    ArtifactParts::showHead(child("main.rarity.hero"), heroId, 56);
}
