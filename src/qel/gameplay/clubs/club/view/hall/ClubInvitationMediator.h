#pragma once

#include "qel/gameplay/clubs/club/view/ClubPageMediator.h"

class LuaTableView;

// The hall's page of invitations: players without a club, who can be invited one by one or all at once.
class ClubInvitationMediator : public ClubPageMediator {
 public:
  void enterWithData(const Value& data) override;
  void refreshView() override;

 private:
  void fillRow(Node* row, int index);
  void invite(const std::vector<std::string>& rids);
  void onClickInviteAll();
  void onClickChange();

  LuaTableView* _table = nullptr;
};
