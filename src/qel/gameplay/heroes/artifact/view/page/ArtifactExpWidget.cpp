#include "qel/gameplay/heroes/artifact/view/page/ArtifactExpWidget.h"

#include <cmath>

#include "engine/anim/Clip.h"
#include "engine/nodes/Text.h"
#include "foundation/Format.h"
#include "foundation/Random.h"
#include "qel/assets/Shorthand.h"
#include "qel/gameplay/heroes/artifact/model/artifact/BasisArtifact.h"
#include "qel/gameplay/heroes/artifact/view/ArtifactParts.h"

ArtifactExpWidget::ArtifactExpWidget(Node* node, Options options)
    : BaseWidget(node), _options(std::move(options)), _bar(node->child<Clip>("bar")) {
  stopAnim();
}

void ArtifactExpWidget::refreshExpProgress(const BasisArtifact& artifact, bool tellsFilled) {
  const int64_t exp = artifact.getExp(), most = artifact.getMaxExpByLevel();
  setText("txt_exp", StringFormat("{}/{}", exp, most));
  child("txt_exp")->setVisible(!artifact.isMaxStage() && most > 0);
  // The speed lets each feed take the same time, however much of the level it fills.
  if (most > 0) _bar->setSpeed(10.f * static_cast<float>(artifact.getOnceExp()) / static_cast<float>(most));

  const int total = _bar->getTotalFrames();
  const int frame =
      artifact.isMaxStage() ? total : static_cast<int>(std::lround(total * artifact.getExpProgress() / 100));
  if (frame == _stopFrame) return;
  forgetCallback();
  if (_stopFrame && _bar->getCurrentFrame() < frame) {
    runTo(frame, artifact.getId(), tellsFilled);
  } else {
    _bar->stopAt(static_cast<float>(frame));
    checkLevelFrame(frame);
  }
  _stopFrame = frame;
}

void ArtifactExpWidget::runTo(int frame, const std::string& artifactId, bool tellsFilled) {
  _stopCallback = _bar->addFrameCallback(frame, whileAlive([=, this] {
                                           const std::string id = artifactId;
                                           const bool isTold = checkLevelFrame(frame) && tellsFilled;
                                           _bar->stop();
                                           forgetCallback();
                                           if (isTold) _options.onFilled(id);
                                         }));
  _bar->play();
  _isRunning = true;
}

void ArtifactExpWidget::forgetCallback() {
  _bar->removeCallback(std::exchange(_stopCallback, 0));
  _isRunning = false;
}

void ArtifactExpWidget::stopAnim() {
  forgetCallback();
  _stopFrame.reset();
  _bar->stopAt(0);
}

bool ArtifactExpWidget::checkLevelFrame(int frame) {
  Node* spot = child("full");
  const bool isFull = frame >= _bar->getTotalFrames();
  if (!isFull) spot->removeAllChildren();
  if (isFull && spot->getChildren().empty()) ui::addClip(spot, "expFull_shenqi");
  return isFull;
}

void ArtifactExpWidget::popExpChangeTip(int64_t exp) {
  Node* spot = child("gain");
  if (!_flash) ArtifactParts::restAtEnd(_flash = ui::addClip(spot, "expUp_shenqi"), true);
  _flash->setVisible(true);
  _flash->playFrom(1);

  Random& random = Random::shared();
  Clip* pop = ArtifactParts::playOnce(
      spot, "expPop_shenqi", {static_cast<float>(random.random(0, 5)), static_cast<float>(random.random(-2, 0))});
  for (const char* slot : {"shade", "label"}) pop->putInSlot(slot, make<Text>(StringFormat("+{}", exp), 20));
}
