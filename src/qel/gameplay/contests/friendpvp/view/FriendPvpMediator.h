#pragma once

#include <optional>

#include "engine/stage/Scheduler.h"
#include "qel/gameplay/contests/friendpvp/model/FriendPvp.h"
#include "qel/gameplay/contests/rtpvp/view/RTPVPMediator.h"

class ButtonWidget;
class ChatSystem;
class DevelopSystem;
class FriendPvpSystem;
class FriendRoomParent;
class SystemKeeper;

// The friend room, on its own or inside a parent screen: {`type`, `title`, `isBackEntrance`}. With the type
// "DateBattle" it is the room of a challenge from the chat, which has a countdown, no change of teams and no way back.
//
// FriendPvpMediator.cpp is the lobby, FriendPvpBattleEntry.cpp the way into the battle and the timers.
class FriendPvpMediator : public RTPVPMediator {
 public:
  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  void enterWithData(const Value& data) override { showView(data, nullptr); }
  // Asks for the room's data, since the player may have a new figure after a change of their team.
  void resumeWithData(const Value& data) override;
  void showView(const Value& data, FriendRoomParent* parent);

  // True from the start of a battle until it is on the screen, or until its entry has failed. Nothing can be tapped
  // meanwhile.
  bool isEntering() const { return _startEnter; }
  // Leaves the room and then calls `callback`. A host with a guest is asked first. Does nothing while `isEntering`.
  void willLeave(Callback<void()> callback = {});
  // Keeps the room alive with a heartbeat now and every few seconds.
  void updateCDTimeScheduler();

  void showFriendList();
  void removeInviteListView();
  // Moves the room aside for the list, and back.
  void runLeftAnim();
  void runRightAnim();

 protected:
  void onDispose() override;
  void enterBattleScene(const Event& event) override;
  void battleShowResult(const Value& resultData) override;

 private:
  bool isDateBattle() const { return _battleType == kRTBattleType::DateBattle; }
  bool isGuestReady() const { return _model->getGuestInfo() && _model->getGuestState() != GuestState::kEnter; }
  void setupTopBar();
  void mapRoomListeners();
  void playEnterAnim();
  void moveMainPanel(float x);
  void setupView();
  void refreshButtonStatus();
  void refreshHostInfo();
  void refreshGuestInfo();
  void leaveRoom(const Callback<void()>& callback);
  void switchToEntrance();

  void onClickEmbattle();
  void onClickStart();
  void onClickPrepare();
  void onClickPlayer(const std::string& rid);
  void onClickBack();
  void onInvited(const Event& event);
  void onKickOutCallback(const Event& event);

  void onEnterBattleCallback();
  void onEnterBattleFailCallback();
  void onEnterTimeout();
  void connectBattleServer(std::string_view kind);
  void connectSucc();
  void pvpContentFail();
  void showWaitingLayer(bool isShown);
  void startPrepareTimer();
  void tickCountdown();
  void homeResign();
  void onReconnectionSucc();

  Inject<ChatSystem> _chatSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<FriendPvpSystem> _friendPvpSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  FriendPvp* _model = nullptr;
  FriendRoomParent* _parent = nullptr;
  Value _data;
  bool _isHost = false, _startEnter = false, _hasEnteredServer = false, _isResultSent = false;

  // These nodes are kept because the entry clip takes them out of the main panel.
  Node *_bottom = nullptr, *_hostName = nullptr, *_guestName = nullptr, *_hostRole = nullptr, *_guestRole = nullptr;
  ButtonWidget *_startButton = nullptr, *_prepareButton = nullptr;
  float _initialX = 0;
  Vec2 _center;
  Ref<Node> _inviteListView;

  Ref<ScheduledTask> _heartbeat, _enterTimeout, _countdown, _retry;
  int64_t _secondsLeft = 0, _secondsAway = 0;
  std::optional<int64_t> _resignTimeMs;
};
