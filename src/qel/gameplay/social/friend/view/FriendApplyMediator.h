#pragma once

#include "qel/assets/rows/Seats.h"
#include "qel/gameplay/social/friend/view/FriendTabMediator.h"

class FriendSystem;
class LuaTableView;

// The tab with the players who want to be friends.
class FriendApplyMediator : public FriendTabMediator {
 public:
  void setupView(const Data& data) override;

 private:
  void refresh();
  void fillApplicant(Node* row, int place);

  Inject<FriendSystem> _friendSystem{this};
  LuaTableView* _table = nullptr;
  Seats _seats;
};
