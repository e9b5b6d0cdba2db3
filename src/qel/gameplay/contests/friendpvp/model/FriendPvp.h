#pragma once

#include <map>
#include <optional>
#include <vector>

#include "qel/gameplay/contests/friendpvp/model/FriendPvpRecord.h"
#include "qel/rules/RealTimeRules.h"

enum class InviteType { kFriend = 1, kClub = 2 };
// Returns the name that requests use for the kind.
inline const char* RequestType(InviteType type) { return type == InviteType::kClub ? "club" : "friend"; }

// The friend room that the player is in, and the players who can be invited to it.
class FriendPvp {
 public:
  struct Member {
    std::string id, nickName;
    // The hero of "HeroBase" whose figure stands for the player, or "" if the player has no team for friend battles.
    std::string avatar;
    GuestState state = GuestState::kEnter;
    // True if the player is offline. If that lasts for half a minute, the player leaves the room.
    bool isAway = false;
  };
  struct Counts {
    int total = 0, online = 0;
  };

  // Takes over {`roomId`, `op`: a `FriendPvpState`, `playerInfo`: a list of members}. What is missing stays as it was,
  // also the host or the guest.
  void synchronize(const Value& data);
  // Forgets the room and who is in it. The last state, the lists and their counts stay.
  void clearData();

  // Returns the room's id, or "" without a room.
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

  // Takes over a page of the list. Players who are listed already keep their places, the others are added at the end.
  void syncInviteList(const Value& page, InviteType type);
  // Takes over {`total`, `online`}.
  void syncInviteListCount(const Value& counts, InviteType type);
  const std::vector<FriendPvpRecord>& getInviteListByType(InviteType type) { return _inviteMap[type]; }
  Counts getInviteCountByType(InviteType type) { return _inviteCountMap[type]; }
  // Returns the player's row in the list, or null if there is none.
  FriendPvpRecord* getRecordByRid(InviteType type, std::string_view rid);
  void clearInviteList() { _inviteMap.clear(); }

 private:
  std::string _roomId;
  std::optional<FriendPvpState> _state;
  std::optional<Member> _hostInfo, _guestInfo;
  std::map<InviteType, std::vector<FriendPvpRecord>> _inviteMap;
  std::map<InviteType, Counts> _inviteCountMap;
};
