/*
 * Builds one club per key of the config table, sorts them once, and then updates those same
 * objects in place, so references to a club held elsewhere stay current.
 */
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClubList.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"

BeautyFansClubList::BeautyFansClubList() {
  for (const std::string& id : ConfigReader::getKeysOfTable("FlowerFanClub")) _list.push_back(make<BeautyFansClub>(id));
  std::ranges::sort(_list, {}, [](const Ref<BeautyFansClub>& club) { return club->getSort(); });
}

void BeautyFansClubList::sync(const Value& data) {
  for (const auto& [id, info] : data["fansClubInfos"].entries())
    if (BeautyFansClub* club = getFansClubById(id)) club->sync(info);
  _lastReceiveTime = data["lastReceiveTime"].asInt(_lastReceiveTime);
  _remainingTime = data["remainingTime"].asInt(_remainingTime);
  // A new reward replaces the old one whole. Data without the field leaves it as it was.
  if (data["reward"]) _hungUpReward = data["reward"];
}

BeautyFansClub* BeautyFansClubList::getFansClubById(std::string_view id) const {
  for (const Ref<BeautyFansClub>& club : _list)
    if (club->getId() == id) return club.get();
  return nullptr;
}
