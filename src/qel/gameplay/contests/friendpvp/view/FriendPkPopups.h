#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ChatSystem;
class DevelopSystem;
class FriendPkSystem;
class PlayerShowInfo;

// Shows both line-ups before a sparring. Its data is the other player's `PlayerShowInfo`.
class FriendPkTeamMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& record) override;

 private:
  Inject<DevelopSystem> _developSystem{this};
  Inject<FriendPkSystem> _friendPkSystem{this};
};

// Shows who has won a sparring: {`result`, `record`}. The player may share it in the world channel, once.
class FriendPkResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  // However the popup is closed, it leads from the replay to the home screen.
  void close(const Value& data = {}) override;
  void onTouchMaskLayer() override {}

 private:
  void showOutcome(Node* panel, bool hasWon);
  void onClickExit();
  void onClickShare();

  Inject<ChatSystem> _chatSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  std::string _rivalName;
  bool _hasWon = false, _hasShared = false;
};
