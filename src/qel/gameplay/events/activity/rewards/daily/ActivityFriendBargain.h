#pragma once

#include "qel/gameplay/events/activity/model/BaseActivity.h"

// A place for a friend who has entered the player's code; free while `rid` is empty.
struct FriendBargainBoundInfo {
  void synchronize(const Value& data);

  std::string activityId, rid, nickName, headImg, headFrame, serverId, serverName;
  // The friend's own code.
  std::string ownCDKey;
  Value finishedTaskIds = Value::list();
  int level = 0, vipLevel = 0;
  bool isNewFriend = false;
};

// An offer whose price falls with each friend who is bound to the player.
class ActivityFriendBargain : public BaseActivity {
 public:
  explicit ActivityFriendBargain(std::string id);
  void synchronize(const Value& data) override;
  std::string_view getSwitch() const override { return "closeFriendBargainActivity"; }

  std::string getRewardId() const { return getActivityConfig()["reward"].asText(); }
  int64_t getOldPrice() const { return getActivityConfig()["price"].asInt(); }
  // Factors of the price. With all places taken the next one is 0.
  double getDiscount() const;
  double getNextDiscount() const;
  bool getAlreadyBuy() const { return _alreadyBuy; }

  int getFriendMax() const { return static_cast<int>(getActivityConfig()["bargain"].size()); }
  int getBoundPlayer() const { return _boundPlayer; }
  const std::vector<FriendBargainBoundInfo>& getFriendInfo() const { return _friendInfo; }
  // Newly bound friends, for whoever announces them.
  void setNewFriend(Value codes) { _newFriend = std::move(codes); }
  bool hasNewFriend() const { return !_newFriend.empty(); }
  bool hasInvitedToday() const { return _hasInvited; }

  const std::string& getOwnCode() const { return _ownCode; }
  // The level from which he may help somebody, and the name of whom he has.
  int getPlayerLimit() const { return getActivityConfig()["playerlimit"].asInt32(); }
  const Value& getBoundTo() const { return _boundTo; }

 private:
  bool _alreadyBuy = false, _hasInvited = false;
  int _boundPlayer = 0;
  std::vector<FriendBargainBoundInfo> _friendInfo;
  Value _newFriend, _boundTo;
  std::string _ownCode;
};
