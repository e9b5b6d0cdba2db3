#pragma once

#include <optional>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/utils/qelAudio.h"

// The hero of the vault says a line now and then, with pauses as long as a line is shown.
class DravokSpeechBubble : public BaseWidget {
 public:
  struct Options {
    Callback<bool()> maySpeak;
  };
  DravokSpeechBubble(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // After a second, hides the bubble, or shows it with another line if it was hidden. Changes nothing if `maySpeak`
  // returns false then.
  void restartCheck();
  void silence();

 protected:
  void userInject() override;
  void onDispose() override;

 private:
  void check();

  Options _options;
  std::optional<qelAudio::Handle> _voice;
};
