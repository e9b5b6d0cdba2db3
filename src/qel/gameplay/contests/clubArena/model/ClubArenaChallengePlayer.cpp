#include "qel/gameplay/contests/clubArena/model/ClubArenaChallengePlayer.h"

#include <algorithm>

#include "foundation/Split.h"
#include "qel/base/text/Strings.h"

std::string ClubArenaChallengePlayer::describeName(std::string_view nickname, std::string_view rid) {
  if (rid.find("robot_") == rid.npos) return std::string(nickname);
  const auto parts = split(nickname, "_");
  return Strings::get("Robot_NumberName", {{"number", parts.size() > 1 ? Value(parts[1]) : Value(10)}});
}

void ClubArenaChallengePlayer::sync(const Value& data) {
  for (const auto& [key, text] : {std::pair{"rid", &_rid},
                                  {"nickname", &_nickName},
                                  {"headImg", &_headId},
                                  {"headFrame", &_headFrameId},
                                  {"avatar", &_avatarId},
                                  {"clubId", &_clubId},
                                  {"clubName", &_clubName},
                                  {"secId", &_secId}})
    if (data.has(key)) *text = data[key].asText();
  _level = data["level"].asInt32(_level);
  _vipLevel = data["vipLevel"].asInt32(_vipLevel);
  _rank = data["rank"].asInt(_rank);
  _change = data["change"].asInt(_change);
  _retainsDay = data["retainsDay"].asInt(_retainsDay);
  _combat = data["combat"].asInt(_combat);
  if (const Value& heroes = data["heroes"])
    _firstHeroId = heroes.isMap() && !heroes.empty() ? heroes.entries()[0].key : "";
}

void ClubArenaChallengePlayerList::sync(const Value& rivals) {
  for (size_t i = 0; i < std::min(_list.size(), rivals.size()); ++i) _list[i].sync(rivals[i]);
}
