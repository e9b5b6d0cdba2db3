#include "qel/gameplay/heroes/artifact/view/ArtifactHaremMediator.h"

#include "engine/nodes/Actions.h"
#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/ArtifactSorvane.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/utils/qelAudio.h"

void ArtifactHaremMediator::enterWithData(const Value& data) {
  static constexpr ButtonHandler<ArtifactHaremMediator> kBtnHandlers[] = {
      {"btn_back", &ArtifactHaremMediator::onClickBack},
  };
  mapButtonHandlers(kBtnHandlers);
  qelAudio::play("Se_Effect_Album");
  _data = data;
}

void ArtifactHaremMediator::didFinishLaunching(ViewTransitionType) {
  for (const auto& artifact : _artifactSystem->getArtifacts())
    if (const auto* special = dynamic_cast<const ArtifactSorvane*>(artifact.get())) showHeroine(*special);
}

void ArtifactHaremMediator::showHeroine(const ArtifactSorvane& artifact) {
  Node* hall = child("main");
  const std::string heroId = artifact.getHero();
  Node* heroine = hall->child(heroId);
  if (!heroine) return;
  const bool isNew = _data["lightHeroId"].text() == heroId, isThere = isNew || !artifact.canHaremActived();
  if (isThere) {
    heroine->setColor(Color::hex(0xffffff));
    heroine->setOpacity(isNew ? 10 : 255);
  }
  if (isNew) {
    child("main." + heroId + "_0")->setVisible(false);
    heroine->runAction(act::fadeIn(2));
    ArtifactParts::playOnce(hall, "burst_shenqi", heroine->getPosition() + Vec2{0, 240});
  }
  Node* plate = child("main.plate_" + heroId);
  plate->setText("txt_name", ArtifactParts::getHeroineName(artifact));
  plate->setText(
      "txt_state",
      isThere ? artifact.getName()
              : Strings::get("Artifact_HallNeeds", {{"level", artifact.getMaxLevelByStage(artifact.getHaremStage())}}));
}

void ArtifactHaremMediator::onClickBack() {
  qelAudio::play("Se_Click_Close_1");
  if (!_data["closeBackView"].isOn()) return dismiss();
  dispatch(ViewEvent(EVT_SWITCH_VIEW, _data["closeBackView"].text(), {}, _data["closeBackData"]));
}
