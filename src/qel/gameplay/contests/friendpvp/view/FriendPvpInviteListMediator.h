#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/friendpvp/model/FriendPvp.h"

class FriendPvpMediator;
class FriendPvpSystem;
class LuaTableView;
class SystemKeeper;

// The panel beside the friend room from which the host invites friends and club members, and puts the guest out.
class FriendPvpInviteListMediator : public QelAreaViewMediator {
 public:
  using kShowTab = InviteType;
  static constexpr int kFirstPageRows = 20;

  // Called when the panel is opened without a room's screen. It requests the first page itself.
  void enterWithData(const Value& data) override;
  // Shows the panel. Call it when the model holds the tab's first page. `room` is null if there is no room's screen.
  void initView(FriendPvpMediator* room, kShowTab tab = kShowTab::kFriend);
  void onTouchMaskLayer() override { onClickClose(); }

 protected:
  void onDispose() override;

 private:
  const std::vector<FriendPvpRecord>& getRows() const { return _model->getInviteListByType(_tab); }
  void createTabs();
  void refreshView();
  void fillRow(Node* row, const FriendPvpRecord& record);
  void showStatus(Node* row, const FriendPvpRecord& record);
  void refreshInviteButton(Node* row, const FriendPvpRecord& record);
  void refreshInviteButtons();
  void renewRows();
  void requestNextPage();
  void slideIn();
  void runRowEntrance();

  void onClickTab(int tab);
  void onClickInvite(const std::string& rid);
  void onClickKickOut();
  void onClickClose();

  Inject<FriendPvpSystem> _friendPvpSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  FriendPvp* _model = nullptr;
  WeakRef<FriendPvpMediator> _room;
  LuaTableView* _list = nullptr;
  kShowTab _tab = kShowTab::kFriend;
  // The number of the request for a further page whose answer is awaited; 0 for none.
  int _pendingPage = 0, _pagesAsked = 0;
  bool _jumpsToTop = false, _isClosing = false;
};
