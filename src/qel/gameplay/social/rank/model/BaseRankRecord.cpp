/*
 * Copies a server row into a record, field by field. Each `take` overload is chosen by the type of
 * the member it fills, and writes only if `isGiven` lets the field through, so a partial row
 * leaves the other members as they were.
 */
#include "qel/gameplay/social/rank/model/BaseRankRecord.h"

void BaseRankRecord::synchronize(const Value& row) {
  take(row["rank"], _rank);
  take(row["nickname"], _nickName);
  take(row["heroes"], _heroes);
  take(row["headImg"], _headId);
  take(row["headFrame"], _headFrameId);
  take(row["vip"], _vipLevel);
  take(row["level"], _level);
  take(row["value"], _value);
  take(row["combat"], _combat);
  take(row["topHeroesCombat"], _topHeroesCombat);
  take(row["clubName"], _unionName);
  take(row["rid"], _rid);
  take(row["slogan"], _slogan);
  take(row["retains"], _retainsDay);
  take(row["change"], _changeNum);
  take(row["lastOfflineTime"], _lastOfflineTime);
  take(row["isFriend"], _isFriend);
  take(row["close"], _familiarity);
  take(row["avatar"], _avatarId);
  take(row["groupId"], _campId);
  take(row["isBlack"], _isBlack);
  take(row["adventurePoint"], _adventurePoint);
  // `take` would drop a false, and a player who has gone offline would stay online. So this asks
  // only whether the field is there: false is stored, and a missing field keeps the old value.
  if (row["online"]) _online = row["online"].isOn();
}

void BaseRankRecord::take(const Value& field, int64_t& member) {
  if (isGiven(field)) member = field.asInt(field.isOn());
}

void BaseRankRecord::take(const Value& field, std::string& member) {
  if (isGiven(field)) member = field.asText();
}

void BaseRankRecord::take(const Value& field, Value& member) {
  if (isGiven(field)) member = field;
}

void BaseRankRecord::take(const Value& field, std::optional<int64_t>& member) {
  if (isGiven(field)) member = field.asInt();
}

void BaseRankRecord::take(const Value& field, std::optional<bool>& member) {
  if (isGiven(field)) member = field.isOn();
}
