#include "qel/gameplay/social/friend/model/FriendModel.h"

#include <algorithm>

#include "foundation/TimeUtil.h"
#include "qel/base/config/ConfigReader.h"

int FriendModel::getFriendCount(int kind) const {
  if (kind == kFriendType::kGame) return static_cast<int>(_bonds.size());
  if (kind == kFriendType::kBlackList) return static_cast<int>(_blocked.size());
  if (kind == kFriendType::kApply) return _applyCount;
  return _lists.contains(kind) ? static_cast<int>(_lists.at(kind).size()) : 0;
}

int FriendModel::getMaxFriendsCount(int) const { return ConfigReader::getConfigValue("Friend_MaxNumber").asInt32(); }

void FriendModel::syncPage(int kind, int first, const Value& page) {
  if (first == 1) _lists[kind].clear();
  for (const Value& row : page["list"].items()) {
    // A friend who came online between two pages has moved up, and may be on both.
    drop(kind, row["rid"].text());
    _lists[kind].emplace_back(row);
  }
  if (kind == kFriendType::kApply) _applyCount = page["total"].asInt32();
}

void FriendModel::drop(int kind, std::string_view rid) {
  std::erase_if(_lists[kind], [&](const FriendRecord& record) { return record.getRid() == rid; });
}

const FriendModel::Bond* FriendModel::findBond(std::string_view rid) const {
  const auto found = _bonds.find(rid);
  return found == _bonds.end() ? nullptr : &found->second;
}

bool FriendModel::canGiveTo(std::string_view rid, int64_t now) const {
  const Bond* bond = findBond(rid);
  return bond && _givesLeft > 0 && !TimeUtil::isSameDay(bond->givenAt, now, kGameDay);
}

bool FriendModel::canTakeFrom(std::string_view rid) const {
  const Bond* bond = findBond(rid);
  return bond && _takesLeft > 0 && bond->hasGift;
}

bool FriendModel::canGiveAny(int64_t now) const {
  return std::ranges::any_of(_bonds, [&](const auto& entry) { return canGiveTo(entry.first, now); });
}

bool FriendModel::canTakeAny() const {
  return std::ranges::any_of(_bonds, [&](const auto& entry) { return canTakeFrom(entry.first); });
}

void FriendModel::syncFriends(const Value& friends) {
  for (const auto& [rid, fields] : friends.entries()) {
    if (fields == "$nil") {
      _bonds.erase(rid);
      drop(kFriendType::kGame, rid);
      continue;
    }
    Bond& bond = _bonds[rid];
    bond = {fields["close"].asInt(bond.close), fields["given"].asInt(bond.givenAt),
            fields["gift"].asFlag(bond.hasGift)};
  }
}

void FriendModel::syncBlackList(const Value& blackList) {
  for (const auto& [rid, time] : blackList.entries()) {
    if (time == "$nil")
      _blocked.erase(rid);
    else
      _blocked.insert(rid);
    drop(time == "$nil" ? kFriendType::kBlackList : kFriendType::kRecent, rid);
  }
}

void FriendModel::syncApplies(const Value& applies) {
  for (const auto& [rid, time] : applies.entries()) {
    if (time != "$nil") continue;
    drop(kFriendType::kApply, rid);
    _applyCount = std::max(0, _applyCount - 1);
  }
}

void FriendModel::syncTimes(const Value& times) {
  _givesLeft = times["give"].asInt32(_givesLeft);
  _takesLeft = times["get"].asInt32(_takesLeft);
}
