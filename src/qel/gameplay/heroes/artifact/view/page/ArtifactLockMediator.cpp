#include "qel/gameplay/heroes/artifact/view/page/ArtifactLockMediator.h"

#include "engine/anim/Clip.h"
#include "engine/nodes/Actions.h"
#include "engine/widgets/Widgets.h"
#include "qel/assets/Shorthand.h"
#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/base/text/Phrases.h"
#include "qel/gameplay/heroes/artifact/ArtifactEvents.h"
#include "qel/gameplay/heroes/artifact/controller/ArtifactSystem.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"
#include "qel/utils/Guide.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

// Called only if the view is opened by itself, outside the list, with {`artifactId`}.
void ArtifactLockMediator::enterWithData(const Value& data) {
  const std::string artifactId = _artifactSystem->readArtifactId(data);
  setUpView();
  refreshView(artifactId);
}

void ArtifactLockMediator::setUpView() {
  _unlockButton = bindWidget<OneLevelMainButton>(
      "main.btn_unlock",
      {.text = Strings::get("Artifact_Unlock"), .onClick = bind(&ArtifactLockMediator::onClickUnlock)});
}

void ArtifactLockMediator::refreshView(const std::string& artifactId) {
  _artifactId = artifactId;
  const BasisArtifact& artifact = *_artifactSystem->getArtifactById(artifactId);
  ArtifactParts::showGarden(child<Image>("main.garden"), ArtifactStageState::kNone);
  if (Node* portrait = ArtifactParts::showPortrait(child("main.heroine"), artifact)) {
    portrait->setPosition(artifact.getPortraitUnlockOffset());
    portrait->setColor(Color::hex(0x1c2050));
  }
  child<Image>("main.keepsake")->setPicture(artifact.getKeepsakePath());
  child("main.seal")->setVisible(true);
  child("main.breaking")->removeAllChildren();
  setText("main.txt_name", artifact.getName());
  setText("main.story.txt_heroine", ArtifactParts::getHeroineName(artifact));
  setText("main.story.txt_desc", Phrases::join(artifact.getDesc(), artifact.getLongDesc()));
  setText("main.txt_info",
          Strings::get((artifact.canUnLock() ? artifact.getUnlockInfo() : artifact.getLockInfo()).text()));
  ArtifactParts::showConditions(child("main.conditions"), _artifactSystem->parseArtifactUnlockCondition(artifactId));
  _unlockButton->setVisible(true);
  _unlockButton->getButton()->setGray(!artifact.canUnLock());
  setClickEnv(*this, "artifact.unlockbtn", _unlockButton->getButton());
  notifyWaiting(*this, "enter_artifact_unlock_view");
}

void ArtifactLockMediator::createAnim() {
  ArtifactSystem::createBottomMoveAction(child("main.story"));
  ArtifactSystem::createFadeInAction(child("main.story"));
}

void ArtifactLockMediator::onClickUnlock() {
  qelAudio::play("Se_Click_Deeper");
  if (const std::string lacking = _artifactSystem->parseArtifactUnlockCondition(_artifactId).findLacking();
      !lacking.empty())
    return void(dispatch(ShowTipEvent(lacking)));
  _artifactSystem->requestUpArtifact(_artifactId, bind(&ArtifactLockMediator::breakSeal));
}

// Shows how the seal breaks. The page of the artifact follows only if the player hasn't picked another one meanwhile.
void ArtifactLockMediator::breakSeal() {
  _unlockButton->setVisible(false);
  child("main.seal")->setVisible(false);
  for (const Ref<Node>& shadow : child("main.heroine")->getChildren())
    shadow->runAction(act::tintTo(1, Color::hex(0xffffff)));
  ui::addClip(child("main.breaking"), "seal_shenqi")->addEndCallback(whileAlive([this] {
    child("main.breaking")->removeAllChildren();
    if (getView()->isShown()) dispatch(Event(EVT_ARTIFACT_UP));
    notifyWaiting(*this, "artifact_lock_anim_end");
  }));
}
