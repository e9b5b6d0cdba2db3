#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/rules/FriendType.h"

class FriendMainMediator;

// A tab's view inside the friends' popup. It covers the whole popup, but leaves the left 340 points to the list of
// friends.
class FriendTabMediator : public QelPopupViewMediator {
 public:
  struct Data {
    // Null if the view is shown on its own, outside the popup.
    FriendMainMediator* mediator = nullptr;
    int tabType = kFriendType::kGame, selectFriendIndex = -1;
    bool isOldSelect = false;
    std::string placeholderText;
    // True if the player has tapped a friend in the popup's list.
    bool jumpTab = false;
    // The rid of the player who was last chosen on this tab; "" if nobody was.
    std::string chosenRid;
  };
  virtual void setupView(const Data& data) = 0;
  void enterWithData(const Value&) override { setupView({}); }

 protected:
  // Lets the popup show its list of friends and their number.
  static void showFriendsSide(const Data& data);
};
