#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ClubSystem;
class LuaTableView;

// The hall's first page: the club's card, what has happened lately, and the buttons that the player's position allows.
class ClubOverviewWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  void fillLine(Node* line, int index);
  void onClickLeave();

  Inject<ClubSystem> _clubSystem{this};
  LuaTableView* _log = nullptr;
};
