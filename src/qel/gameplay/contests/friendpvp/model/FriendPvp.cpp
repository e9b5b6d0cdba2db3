#include "qel/gameplay/contests/friendpvp/model/FriendPvp.h"

#include <algorithm>

void FriendPvp::synchronize(const Value& data) {
  if (data["roomId"]) _roomId = data["roomId"].asText();
  if (data["op"]) _state = static_cast<FriendPvpState>(data["op"].asInt32());
  for (const Value& entry : data["playerInfo"].items())
    (entry["host"].isOn() ? _hostInfo : _guestInfo) = Member{
        entry["id"].asText(), entry["nickName"].asText(), entry["avatar"].asText(),
        static_cast<GuestState>(entry["state"].asInt32(static_cast<int>(GuestState::kEnter))), entry["isAway"].isOn()};
}

void FriendPvp::clearData() {
  _roomId.clear();
  _hostInfo.reset();
  _guestInfo.reset();
}

FriendPvpRecord* FriendPvp::getRecordByRid(InviteType type, std::string_view rid) {
  std::vector<FriendPvpRecord>& list = _inviteMap[type];
  const auto found = std::ranges::find(list, rid, &FriendPvpRecord::getRid);
  return found == list.end() ? nullptr : &*found;
}

void FriendPvp::syncInviteList(const Value& page, InviteType type) {
  for (Value entry : page.items()) {
    if (type == InviteType::kFriend) entry.set("isFriend", 1);
    FriendPvpRecord* known = getRecordByRid(type, entry["rid"].asText());
    (known ? *known : _inviteMap[type].emplace_back()).synchronize(entry);
  }
}

void FriendPvp::syncInviteListCount(const Value& counts, InviteType type) {
  Counts& known = _inviteCountMap[type];
  known = {counts["total"].asInt32(known.total), counts["online"].asInt32(known.online)};
}
