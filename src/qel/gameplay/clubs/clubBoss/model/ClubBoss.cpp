/*
 * Keeps the game's copy of the server's club boss data. `initSync` starts from a blank state,
 * while `sync` overwrites just the fields that are there, so both complete and partial data take
 * the same path. The present boss's health is held twice, in `_currPoint` and in the player's own
 * side of `_pkInfo`, and `setHpPct` writes both.
 */
#include "qel/gameplay/clubs/clubBoss/model/ClubBoss.h"

namespace {

// Replaces the set instead of adding to it, so ids that the server has dropped disappear. The ids
// are the map's keys; the values aren't looked at.
void takeBossIds(const Value& map, ClubBoss::Ids& ids) {
  if (!map) return;
  ids.clear();
  for (const auto& [id, isIn] : map.entries()) ids.insert(id);
}

}  // namespace

ClubBossPkSide::ClubBossPkSide(const Value& data)
    : clubId(data["clubId"].asText()),
      name(data["name"].asText()),
      icon(data["icon"].asText()),
      level(data["level"].asInt32()),
      _hpPct(data["hpPct"].asInt()) {
  for (const Value& row : data["topPlayers"].items())
    _topPlayers.push_back({row["rid"].asText(), row["nickname"].asText(), row["headImg"].asText(),
                           row["headFrame"].asText(), row["damage"].asInt(), row["likes"].asInt()});
}

void ClubBoss::initSync(const Value& data) {
  *this = {};
  sync(data);
}

void ClubBoss::sync(const Value& data) {
  // Must come before `currPoint`, whose health is also written into `_pkInfo.self` and would be
  // overwritten here.
  if (const Value& sides = data["pkInfo"]) _pkInfo = {ClubBossPkSide(sides["self"]), ClubBossPkSide(sides["rival"])};
  if (const Value& point = data["currPoint"]) {
    // Forgets the old health, so that a new boss doesn't inherit it.
    _currPoint = {point["id"].asText(), {}};
    if (point["hpPct"]) setHpPct(point["hpPct"].asInt());
  }
  takeBossIds(data["passedPoints"], _passedPoints);
  takeBossIds(data["rewardTaken"], _rewardTaken);
  takeBossIds(data["firstPassRewardTaken"], _firstPassRewardTaken);
  takeBossIds(data["joinHeros"], _joinHeros);
  takeBossIds(data["likedIds"], _likedIds);
  // The present value serves as the fallback, which keeps it when the field is missing.
  _challengeTimes.value = data["challengeTimes"]["value"].asInt(_challengeTimes.value);
  _dailyCount = data["dailyCount"].asInt(_dailyCount);
  _likeTimes = data["likeTimes"].asInt(_likeTimes);
  _endTime = data["endTime"].asInt(_endTime);
  _redPointHide = data["redPointHide"].asInt32(_redPointHide);
}

void ClubBoss::setHpPct(int64_t hpPct) { _currPoint.hpPct = _pkInfo.self._hpPct = hpPct; }

void ClubBoss::addLike(std::string_view rid) {
  // The comparison adds 1 for a matching row and 0 for the others.
  for (ClubBossPkSide* side : {&_pkInfo.self, &_pkInfo.rival})
    for (ClubBossAttacker& attacker : side->_topPlayers) attacker.likes += attacker.rid == rid;
}
