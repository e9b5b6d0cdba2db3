#pragma once

#include "qel/gameplay/social/friend/view/FriendTabMediator.h"

class FriendRecord;
class FriendSystem;
class LuaTableView;

// The tab with the blocked players, three in a row.
class FriendBlackListMediator : public FriendTabMediator {
 public:
  void enterWithData(const Value& data) override;
  void setupView(const Data& data) override;

 private:
  void refresh();
  void fillRow(Node* row, int index);
  void fillSlot(Node* slot, const FriendRecord& record);
  void onSynchronized();
  void requestNextPage();

  Inject<FriendSystem> _friendSystem{this};
  LuaTableView* _table = nullptr;
  int _shownCount = 0;
  bool _isPending = false;
};
