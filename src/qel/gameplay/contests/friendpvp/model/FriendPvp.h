#pragma once

#include <map>
#include <optional>
#include <vector>

#include "qel/gameplay/contests/friendpvp/model/FriendPvpRecord.h"
#include "qel/rules/RealTimeRules.h"

enum class InviteType { kFriend = 1, kClub = 2 };
// As requests name the kind.
inline const char* RequestType(InviteType type) { return type == InviteType::kClub ? "club" : "friend"; }

// The friend room that the player is in, and the players whom he can invite to it.
class FriendPvp {
 public:
  struct Member {
    std::string id, nickName;
    // The hero of "HeroBase" whose figure stands for him.
    std::string avatar;
    GuestState state = GuestState::kEnter;
    // His game has ended. He has half a minute to come back.
    bool isAway = false;
  };
  struct Counts {
    int total = 0, online = 0;
  };

  // {`roomId`, `op`, `playerInfo`}. A side that isn't mentioned stays as it was.
  void synchronize(const Value& data);
  // No room any more. The last state, the lists and their counts stay.
  void clearData();

  // Empty without a room.
  const std::string& getRoomId() const { return _roomId; }
  std::optional<FriendPvpState> getState() const { return _state; }
  const std::optional<Member>& getHostInfo() const { return _hostInfo; }
  const std::optional<Member>& getGuestInfo() const { return _guestInfo; }
  void setGuestInfo(std::optional<Member> guest) { _guestInfo = std::move(guest); }
  std::string getHostId() const { return _hostInfo ? _hostInfo->id : ""; }
  std::string getGuestId() const { return _guestInfo ? _guestInfo->id : ""; }
  std::optional<GuestState> getGuestState() const {
    return _guestInfo ? std::optional(_guestInfo->state) : std::nullopt;
  }

  // Players who are known already keep their places, the others come to the end.
  void syncInviteList(const Value& page, InviteType type);
  // {`total`, `online`}
  void syncInviteListCount(const Value& counts, InviteType type);
  const std::vector<FriendPvpRecord>& getInviteListByType(InviteType type) { return _inviteMap[type]; }
  Counts getInviteCountByType(InviteType type) { return _inviteCountMap[type]; }
  // Null when the list lacks him.
  FriendPvpRecord* getRecordByRid(InviteType type, std::string_view rid);
  void clearInviteList() { _inviteMap.clear(); }

 private:
  std::string _roomId;
  std::optional<FriendPvpState> _state;
  std::optional<Member> _hostInfo, _guestInfo;
  std::map<InviteType, std::vector<FriendPvpRecord>> _inviteMap;
  std::map<InviteType, Counts> _inviteCountMap;
};
