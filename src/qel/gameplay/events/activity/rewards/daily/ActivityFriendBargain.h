#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// A place for a friend who has entered the player's code. It is free as long as `rid` is "".
struct FriendBargainBoundInfo {
  void synchronize(const Value& data);

  std::string activityId, rid, nickName, headImg, headFrame, serverId, serverName;
  // The friend's own code.
  std::string ownCDKey;
  Value finishedTaskIds = Value::list();
  int level = 0, vipLevel = 0;
  bool isNewFriend = false;
};

// An offer whose price falls with each friend who has entered the player's code.
class ActivityFriendBargain : public BaseActivity {
 public:
  explicit ActivityFriendBargain(std::string id);
  void synchronize(const Value& data) override;
  std::string_view getSwitch() const override { return "closeFriendBargainActivity"; }

  std::string getRewardId() const { return getActivityConfig()["reward"].asText(); }
  int64_t getOldPrice() const { return getActivityConfig()["price"].asInt(); }
  // The factors by which the price is multiplied now and after one more friend. `getNextDiscount` returns 0 if all
  // places are taken.
  double getDiscount() const;
  double getNextDiscount() const;
  bool getAlreadyBuy() const { return _alreadyBuy; }

  int getFriendMax() const { return static_cast<int>(getActivityConfig()["bargain"].size()); }
  int getBoundPlayer() const { return _boundPlayer; }
  const std::vector<FriendBargainBoundInfo>& getFriendInfo() const { return _friendInfo; }
  // The codes of friends who have just entered the player's code. Nothing sets or shows them yet.
  void setNewFriend(Value codes) { _newFriend = std::move(codes); }
  bool hasNewFriend() const { return !_newFriend.empty(); }
  bool hasInvitedToday() const { return _hasInvited; }

  const std::string& getOwnCode() const { return _ownCode; }
  // The level from which the player may help another player, and the name of the one they have helped; `Value()` if
  // none.
  int getPlayerLimit() const { return getActivityConfig()["playerlimit"].asInt32(); }
  const Value& getBoundTo() const { return _boundTo; }

 private:
  bool _alreadyBuy = false, _hasInvited = false;
  int _boundPlayer = 0;
  std::vector<FriendBargainBoundInfo> _friendInfo;
  Value _newFriend, _boundTo;
  std::string _ownCode;
};
