#include "qel/gameplay/contests/friendpvp/model/FriendPvpRecord.h"

void FriendPvpRecord::synchronize(const Value& data) {
  const auto isGiven = [&](const char* key) { return data[key] && data[key] != Value(false); };
  for (const auto& [key, field] : {std::pair("rid", &_rid),
                                   {"nickname", &_nickName},
                                   {"headImg", &_headId},
                                   {"headFrame", &_headFrameId},
                                   {"clubName", &_unionName},
                                   {"slogan", &_slogan},
                                   {"groupId", &_campId}})
    if (isGiven(key)) *field = data[key].asText();
  // "lastOfflineTime" stands after "lastOffTime", so it counts if the server sends both.
  for (const auto& [key, field] : {std::pair("level", &_level),
                                   {"vip", &_vipLevel},
                                   {"combat", &_combat},
                                   {"rank", &_rank},
                                   {"close", &_familiarity},
                                   {"lastOffTime", &_lastOfflineTime},
                                   {"lastOfflineTime", &_lastOfflineTime},
                                   {"grade", &_grade},
                                   {"isFriend", &_isFriend},
                                   {"online", &_online},
                                   {"playerState", &_playerState}})
    if (isGiven(key)) *field = data[key].asInt();
  if (isGiven("heroes")) _heroes = data["heroes"];
}

FPVPPlayerStatus FriendPvpRecord::getStatus() const {
  if (_online == 0) return FPVPPlayerStatus::kOffline;
  return _playerState == 0 ? FPVPPlayerStatus::kBusy : FPVPPlayerStatus::kOnline;
}
