/*
 * Shows and hides a speech bubble in turns, with a voice for each line. A timer calls
 * `restartCheck` every 3 seconds, and `check` flips the bubble a second later: left alone, it
 * appears at 4 s, hides at 7 s and returns at 10 s.
 */
#include "qel/gameplay/clubs/clubDravok/view/DravokSpeechBubble.h"

#include "engine/nodes/Actions.h"
#include "engine/nodes/Node.h"
#include "foundation/Lots.h"
#include "qel/base/config/ConfigReader.h"
#include "qel/base/text/Strings.h"

void DravokSpeechBubble::userInject() {
  setVisible(false);
  getView()->schedule(whileAlive([this](float) { restartCheck(); }), 3);
}

void DravokSpeechBubble::onDispose() {
  silence();
  BaseWidget::onDispose();
}

void DravokSpeechBubble::restartCheck() {
  // Drops a check that is still waiting, so that repeated calls lead to one flip only.
  getView()->stopAllActions();
  getView()->runAction(act::sequence({act::delay(1), act::call(bind(&DravokSpeechBubble::check))}));
}

void DravokSpeechBubble::silence() {
  setVisible(false);
  // Empties `_voice` as it stops the sound, so a second call has nothing to stop.
  if (_voice) qelAudio::stop(*std::exchange(_voice, {}));
}

void DravokSpeechBubble::check() {
  if (!_options.maySpeak()) return;
  const Value& lines = ConfigReader::getConfigValue("Flower_LiveShowCV");
  if (getView()->isVisible() || lines.empty()) return setVisible(false);
  const Value line = Lots::pick(lines.items());
  setText("txt", Strings::get(line["Translate"].text()));
  _voice = qelAudio::play(line["CV"].text());
  setVisible(true);
}
