#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ClubMemberRecord;
class ClubSystem;
class LuaTableView;

// The hall's list of members. A row opens the member's card, and has buttons where the player may manage him.
class ClubMembersWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  void fillRow(Node* row, int index);
  void reloadIfShown();
  void openCard(const Ref<ClubMemberRecord>& member);
  void onClickRemove(const ClubMemberRecord& member);

  Inject<ClubSystem> _clubSystem{this};
  LuaTableView* _table = nullptr;
};
