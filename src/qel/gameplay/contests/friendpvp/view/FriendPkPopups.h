#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ChatSystem;
class DevelopSystem;
class FriendPkSystem;
class PlayerShowInfo;

// Both line-ups before a sparring. Its data is the other player's record.
class FriendPkTeamMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& record) override;

 private:
  Inject<DevelopSystem> _developSystem{this};
  Inject<FriendPkSystem> _friendPkSystem{this};
};

// Who has won a sparring: {`result`, `record`}. The player may tell the world, once.
class FriendPkResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  // However it is closed, it leads home from the replay.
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
