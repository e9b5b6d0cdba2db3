#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class ChatPaneWidget;
class ChatSystem;
class LuaTableView;
class PlayerInfoSystem;
class RedPoint;
class SystemKeeper;

// The chat screen, a sheet at the left edge. Takes {`tabType`}, or {`rid`} for the private conversation with that
// player.
class ChatMainMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;
  void onRemove() override;

 private:
  void buildTabs(int firstTab);
  bool hasNews(int tab) const;
  // True if the player is in the chat room of the open tab. Several private partners have no common room.
  bool isInRoom() const;
  void showTab(int tab);
  void showPrivate();
  void showPartners();
  void showChallenges();
  void fillChallenge(Node* row, int index);
  void onMessagesChanged();
  void refreshTeamDot();
  void onClickChallenge();
  void onClickPacket();
  void onClickClose() { close(); }

  Inject<BagSystem> _bagSystem{this};
  Inject<ChatSystem> _chatSystem{this};
  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  ChatPaneWidget* _pane = nullptr;
  LuaTableView* _challenges = nullptr;
  // The red point of the Team tab; null if there is no such tab.
  RedPoint* _teamDot = nullptr;
  int _tab = 0;
  // What `isInRoom` was when the open tab was shown.
  bool _hadRoom = false;
  std::string _partner;
};
