#pragma once

#include "qel/assets/widgets/BaseWidget.h"

// Tells a roll on a panel with three magic rows: names flicker, then each row flashes and its bar fills.
class MagicReveal : public BaseWidget {
 public:
  struct Options {
    // When the fullest bar stands.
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
