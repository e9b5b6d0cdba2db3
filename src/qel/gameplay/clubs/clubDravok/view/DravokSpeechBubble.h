#pragma once

#include <optional>

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/utils/qelAudio.h"

// The hero of the vault says a line, and is silent for as long.
class DravokSpeechBubble : public BaseWidget {
 public:
  struct Options {
    Callback<bool()> maySpeak;
  };
  DravokSpeechBubble(Node* node, Options options) : BaseWidget(node), _options(std::move(options)) {}

  // It next shows or hides in a second.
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
