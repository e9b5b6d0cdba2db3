#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class ClubMemberRecord;
class ClubSystem;
class LuaTableView;

// The hall's list of members. A tap on a row opens the member's card. Members whom the player may manage have buttons
// for that.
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
