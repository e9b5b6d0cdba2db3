#pragma once

#include <optional>

#include "qel/gameplay/social/friend/model/FriendRecord.h"
#include "qel/gameplay/social/friend/view/FriendTabMediator.h"

class ChatPaneWidget;
class ChatSystem;
class FriendSystem;
class LuaTableView;

// The tabs "friends" and "recent": the conversation with the chosen player, and buttons for what friends do for each
// other.
class FriendListMediator : public FriendTabMediator {
 public:
  void setupView(const Data& data) override;

 private:
  void showRecent();
  void fillRecent(Node* row, int index);
  int findChosen() const;
  void choose(int position);
  void refresh();
  void showButtons();

  Inject<ChatSystem> _chatSystem{this};
  Inject<FriendSystem> _friendSystem{this};
  Data _data;
  ChatPaneWidget* _pane = nullptr;
  LuaTableView* _recent = nullptr;
  std::optional<FriendRecord> _partner;
};
