#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ZyvFightMyMatchMediator;
class ZyvFightSystem;

// One of the player's own rounds, with its replay and its box. A lost one offers ways to grow stronger.
class ZyvFightFinishCell : public BaseWidget {
 public:
  struct Options {};
  ZyvFightFinishCell(Node* row, Options) : BaseWidget(row) {}

  // The page that owns the cell; it is told before he leaves for those ways.
  void setDelegate(ZyvFightMyMatchMediator* page) { _delegate = page; }
  // From 1; the latest round is on top.
  void refreshView(int index);

 private:
  void enterStrongView();

  Inject<ZyvFightSystem> _system{this};
  ZyvFightMyMatchMediator* _delegate = nullptr;
};
