#pragma once

#include <map>
#include <set>
#include <vector>

#include "qel/gameplay/social/friend/model/FriendRecord.h"
#include "qel/rules/FriendType.h"

// The lists by `kFriendType`, as far as they are loaded, and what the player's own data say of friends and gifts.
class FriendModel {
 public:
  struct Bond {
    int64_t close = 0, givenAt = 0;
    bool hasGift = false;
  };

  // Returns the loaded part of the list, in the server's order.
  const std::vector<FriendRecord>& getFriendList(int kind) { return _lists[kind]; }
  // Returns how many entries the server has; for the lists `kRecent` and `kFind`, how many are loaded.
  int getFriendCount(int kind) const;
  int getMaxFriendsCount(int kind = kFriendType::kGame) const;
  int getRequestCountPerTime() const { return 20; }
  int getFriendApplyCount() const { return _applyCount; }
  void setFriendApplyCount(int count) { _applyCount = count; }
  // Adds a page to a list. A page from position 1 replaces the list.
  void syncPage(int kind, int first, const Value& page);

  // Returns null if that player is no friend.
  const Bond* findBond(std::string_view rid) const;
  bool isBlocked(std::string_view rid) const { return _blocked.contains(rid); }
  bool canGiveTo(std::string_view rid, int64_t now) const;
  bool canTakeFrom(std::string_view rid) const;
  bool canGiveAny(int64_t now) const;
  bool canTakeAny() const;
  int getGivesLeft() const { return _givesLeft; }
  int getTakesLeft() const { return _takesLeft; }

  void syncFriends(const Value& friends);
  void syncBlackList(const Value& blackList);
  void syncApplies(const Value& applies);
  void syncTimes(const Value& times);

 private:
  void drop(int kind, std::string_view rid);

  std::map<int, std::vector<FriendRecord>> _lists;
  std::map<std::string, Bond, std::less<>> _bonds;
  std::set<std::string, std::less<>> _blocked;
  int _applyCount = 0, _givesLeft = 0, _takesLeft = 0;
};
