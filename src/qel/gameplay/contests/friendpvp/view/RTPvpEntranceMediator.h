#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/friendpvp/view/FriendRoomParent.h"

class FriendPvpMediator;
class FriendPvpSystem;
class LadderMatchSystem;
class SystemKeeper;
class TabController;
class TopInfoWidget;

// The entrance to the real-time modes, with a tab for the ladder and one for the friend room: {`tab`, `hasLadderInfo`:
// true if the ladder's data are fresh, `isBackEntrance`: true if the back button has to open "ArenaEntranceView", such
// as after a battle}.
class RTPvpEntranceMediator : public QelAreaViewMediator, public FriendRoomParent {
 public:
  enum Tab { kLadderTab = 1, kFriendTab = 2 };

  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override;
  std::string getMusicId() const override { return "Mus_Tiantai"; }
  void updateTab() override;

 private:
  void onInvited(const Event& event);
  void onClickTab(int tab);
  void onClickBack();
  // Calls `goOn` once the page is left. The friend room may ask the player first.
  void leavePage(Callback<void()> goOn);
  void requestPage(int tab);
  void showPage(int tab);
  void showRoom();
  Node* getTabButton(int tab);

  Inject<FriendPvpSystem> _friendPvpSystem{this};
  Inject<LadderMatchSystem> _ladderMatchSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  TopInfoWidget* _topInfo = nullptr;
  TabController* _tabs = nullptr;
  Value _data;
  int _tab = 0;
  WeakRef<FriendPvpMediator> _room;
};
