#pragma once

#include "qel/gameplay/social/friend/view/FriendTabMediator.h"

class EditBox;
class FriendSystem;
class LuaTableView;

// The tab that searches for players by name or id, and suggests some whose level is near the player's own.
class FriendFindMediator : public FriendTabMediator {
 public:
  void setupView(const Data& data) override;

 private:
  void onClickSearch();
  void search(const std::string& text);
  void refresh();
  void fillPlayer(Node* row, int index);

  Inject<FriendSystem> _friendSystem{this};
  EditBox* _input = nullptr;
  LuaTableView* _table = nullptr;
};
