#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// Presents newly rolled magic effects on a panel with three rows: names flicker, then each row flashes and its bar
// fills.
class MagicReveal : public BaseWidget {
 public:
  struct Options {
    // Called when the fullest bar has been filled.
    Callback<void()> onFinished;
  };
  MagicReveal(Node* panel, Options options) : BaseWidget(panel), _options(std::move(options)) {}

  void start(const Value& effects);
  void stop();

 private:
  void flicker();
  void showResult();
  void revealRow(Node* row, float percent, bool isLast);
  void fillBar(Node* row, float percent, bool isLast);

  Options _options;
  Value _effects;
  int _timer = 0, _ticks = 0;
};
