#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/rules/FriendType.h"

class FriendMainMediator;

// A tab's view inside the friends' popup. It lies over all of it, and leaves the left 340 points to the friends.
class FriendTabMediator : public QelPopupViewMediator {
 public:
  struct Data {
    // Null for a view that is shown on its own.
    FriendMainMediator* mediator = nullptr;
    int tabType = kFriendType::kGame, selectFriendIndex = -1;
    bool isOldSelect = false;
    std::string placeholderText;
    // The player has tapped a friend.
    bool jumpTab = false;
    // With whom he last talked there.
    std::string chosenRid;
  };
  virtual void setupView(const Data& data) = 0;
  void enterWithData(const Value&) override { setupView({}); }

 protected:
  // The popup shows its friends and their count.
  static void showFriendsSide(const Data& data);
};
