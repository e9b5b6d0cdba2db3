#pragma once

#include "qel/gameplay/player/playerInfo/controller/PlayerInfoSystem.h"
#include "qel/gameplay/social/friend/model/FriendModel.h"

class ChatSystem;
class DevelopSystem;
class FriendService;
class SystemKeeper;

// The player's friends with their daily gifts, the applications, and the black list. Callbacks run on success only, and
// before the event.
class FriendSystem : public Actor {
 public:
  FriendModel* getFriendModel() { return &_model; }
  // Opens the friends' popup. `data` is {`tabType`: a `kFriendType`}.
  bool tryEnter(const Value& data, const Callback<void(Value)>& gotoView = {}) override;

  // Fetches a part of the list, from position `first` to `last`, both included. Positions count from 1.
  void requestFriendsList(int first, int last, Callback<void()> callback = {});
  void requestFriendBlackList(int first, int last, Callback<void()> callback = {});
  void requestRecentList(Callback<void()> callback);
  void requestApplyList(bool blockUI = true);
  // Searches for players by name or id. An empty text asks for suggestions. The result is the list `kFind`.
  void requestSearch(std::string_view text, Callback<void()> callback);
  // True if the server has more entries than are loaded.
  bool isDataEnough(int kind) { return _model.getFriendCount(kind) > std::ssize(_model.getFriendList(kind)); }
  // Returns how long ago a player was online, such as "3 h ago".
  static std::string formatOnlineTime(int64_t secondsOffline);

  void requestAddFriend(const std::string& rid);
  // True if the player has applied to that player since the popup was last closed.
  bool hasAppliedTo(const std::string& rid) const { return _applied.contains(rid); }
  void clearHasApplyList() { _applied.clear(); }
  bool getHasNewApplyFriends() const { return _hasNewApplyFriends; }
  void setHasNewApplyFriends(bool hasNew) { _hasNewApplyFriends = hasNew; }
  void requestDeleteFriend(const std::string& rid);
  // In this and the next two requests, an empty rid stands for all players.
  void requestAnswerApply(const std::string& rid, bool agrees);
  void requestGiveGift(const std::string& rid, Callback<void()> callback = {});
  void requestTakeGift(const std::string& rid);
  void giveAndTakeAll();

  void requestAddToBlacklist(const std::string& rid, const std::string& nickname, Callback<void()> callback = {});
  void requestRemoveFromBlacklist(const std::string& rid, const std::string& nickname, Callback<void()> callback = {});
  // Like `requestAddToBlacklist` and `requestRemoveFromBlacklist`, but ask the player first.
  void askToBlock(const std::string& rid, const std::string& nickname, Callback<void()> callback = {});
  void askToUnblock(const std::string& rid, const std::string& nickname, Callback<void()> callback = {});
  void askToDelete(const std::string& rid, const std::string& nickname);

  // Adds a button above the conversation with a friend, such as "spar". There is room for two. A feature adds its
  // button once.
  void addFriendButton(PlayerInfoSystem::CardButton button) { _friendButtons.push_back(std::move(button)); }
  const std::vector<PlayerInfoSystem::CardButton>& getFriendButtons() const { return _friendButtons; }

  bool hasRedPoint() override;
  void listenPush() override;
  void syncDiff(std::string_view part, const Value& data) override;
  void doReset(std::string_view resetId, const Value& value, const Value& data) override;

 protected:
  void userInject() override;

 private:
  void requestPage(int kind, int first, int last, bool blockUI, Callback<void()> callback);
  void onPush(int pushId, const Value& push);
  void onCardBlacklist(const Event& event);
  void ask(std::string_view titleKey, std::string_view contentKey, const std::string& nickname, Callback<void()> onYes);
  void tell(EventType type);

  Inject<ChatSystem> _chatSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<FriendService> _service{this};
  Inject<PlayerInfoSystem> _playerInfoSystem{this};
  Inject<SystemKeeper> _systemKeeper{this};
  FriendModel _model;
  std::set<std::string> _applied;
  std::vector<PlayerInfoSystem::CardButton> _friendButtons;
  bool _hasNewApplyFriends = false;
};
