#include "qel/gameplay/heroes/artifact/view/page/ArtifactBubbleWidget.h"

#include "engine/nodes/Actions.h"
#include "foundation/Lots.h"
#include "qel/base/text/Strings.h"
#include "qel/utils/GuideState.h"
#include "qel/utils/qelAudio.h"

void ArtifactBubbleWidget::showBubbleAnim(const Value& lines) {
  if (qelAudio::isPlaying(_voice)) return;
  Node* bubble = getView();
  bubble->stopAllActions();
  const Value key = lines.empty() ? lines : Lots::pick(lines.items());
  const std::string words = key.isText() ? Strings::get(key.text()) : "";
  bubble->setVisible(!words.empty());
  if (!words.empty()) {
    setText("txt_words", words);
    bubble->setScale(1, 0);
    bubble->runAction(act::sequence({act::scaleTo(0.2f, 1, 1), act::delay(3), act::hide()}));
  }
  qelAudio::stop(_voice);
  if (key.isText() && !isGuiding(*this)) _voice = qelAudio::play(key.text());
}

void ArtifactBubbleWidget::onDispose() {
  qelAudio::stop(_voice);
  BaseWidget::onDispose();
}
