#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ClubSystem;
class LuaTableView;

// The hall's first page: the club's card, what has happened, and what the player's position lets him do.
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
