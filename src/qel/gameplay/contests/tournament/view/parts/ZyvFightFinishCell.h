#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ZyvFightSystem;

// One of the player's own rounds, with its replay and its box. A lost one offers ways to grow stronger.
class ZyvFightFinishCell : public BaseWidget {
 public:
  struct Options {
    // Before he leaves for those ways.
    Callback<void()> onEnterStrongView;
  };
  ZyvFightFinishCell(Node* row, Options options) : BaseWidget(row), _options(std::move(options)) {}

  // From 1; the latest round is on top.
  void refreshView(int index);

 private:
  Inject<ZyvFightSystem> _system{this};
  Options _options;
};
