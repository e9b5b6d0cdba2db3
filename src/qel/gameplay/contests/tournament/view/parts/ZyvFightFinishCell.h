#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ZyvFightMyMatchMediator;
class ZyvFightSystem;

// One of the player's own rounds, with its replay and its box. A lost round offers ways to grow stronger.
class ZyvFightFinishCell : public BaseWidget {
 public:
  struct Options {};
  ZyvFightFinishCell(Node* row, Options) : BaseWidget(row) {}

  // Sets the page that owns the cell. The page is told before the player leaves to grow stronger.
  void setDelegate(ZyvFightMyMatchMediator* page) { _delegate = page; }
  // `index` counts from 1. The latest round comes first.
  void refreshView(int index);

 private:
  void enterStrongView();

  Inject<ZyvFightSystem> _system{this};
  ZyvFightMyMatchMediator* _delegate = nullptr;
};
