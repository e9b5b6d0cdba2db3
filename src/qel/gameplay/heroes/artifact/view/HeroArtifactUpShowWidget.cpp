#include "qel/gameplay/heroes/artifact/view/HeroArtifactUpShowWidget.h"

#include "engine/nodes/Image.h"
#include "engine/widgets/Layouts.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/gameplay/heroes/hero/controller/HeroArt.h"
#include "qel/utils/LeavingScreen.h"

Ref<Node> HeroArtifactUpShowWidget::createWidgetNode() { return Layouts::load("asset/ui/artifact/hero_card.csb"); }

void HeroArtifactUpShowWidget::userInject() {
  static constexpr ButtonHandler<HeroArtifactUpShowWidget> kBtnHandlers[] = {
      {"mask", &HeroArtifactUpShowWidget::hide},
      {"card.btn_close", &HeroArtifactUpShowWidget::hide},
  };
  mapButtonHandlers(kBtnHandlers);
  child("mask")->setUserValue(kGoesWithBackKey, true);
  bindWidget<TwoLevelMainButton>("card.btn_go", {.text = Strings::get("Artifact_Go"), .onClick = whileAlive([this] {
                                                                                        hide();
                                                                                        _artifactSystem->tryEnter({});
                                                                                      })});
}

void HeroArtifactUpShowWidget::refreshView(const Value& hero) {
  setVisible(true);
  const std::string heroId = hero["heroId"].asText();
  const BasisArtifact* artifact = _artifactSystem->getArtifactById(HeroArt::getArtifactIdByHeroId(heroId));
  ArtifactParts::showHead(child("card.head"), heroId, 64);
  child("card.artifact")->setVisible(artifact);
  child("card.none")->setVisible(!artifact);
  if (artifact) return showArtifact(*artifact);
  const std::string name = HeroArt::getHeroName(heroId).name;
  setText("card.txt_name", name);
  setText("card.none.txt_none", Strings::get("Artifact_HeroHasNone", {{"name", name}}));
}

void HeroArtifactUpShowWidget::showArtifact(const BasisArtifact& artifact) {
  setText("card.txt_name", artifact.getName());
  child<Image>("card.artifact.keepsake")->setPicture(artifact.getKeepsakePath());
  for (int stage = ArtifactStageState::kOne; stage <= ArtifactStageState::kFour; ++stage) {
    Node* row = child("card.artifact.stage" + std::to_string(stage));
    row->setText("txt_stage", Strings::get("Arti_Quality_" + std::to_string(stage)));
    row->setText("txt_effect", ArtifactParts::describeSkill(artifact.getRarityChange()[stage - 1].text()));
  }
}
