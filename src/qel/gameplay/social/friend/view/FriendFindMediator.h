#pragma once

#include "qel/gameplay/social/friend/view/FriendTabMediator.h"

class EditBox;
class FriendSystem;
class LuaTableView;

// Looks for a player by name or id, and suggests some of the player's level.
class FriendFindMediator : public FriendTabMediator {
 public:
  void setupView(const Data& data) override;

 private:
  void search(const std::string& text);
  void refresh();
  void fillPlayer(Node* row, int index);

  Inject<FriendSystem> _friendSystem{this};
  EditBox* _input = nullptr;
  LuaTableView* _table = nullptr;
};
