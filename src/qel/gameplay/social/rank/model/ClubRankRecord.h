/*
 * Fills a club's row from keys of its own. `synchronize` replaces the base's version instead of
 * extending it, as the same keys fill other members here: "headImg" is the club's icon, "value"
 * goes to `_combat` and "announce" to `_slogan`. The `take` helpers are still the base's, so a
 * missing field keeps its value here too. `MythClubRankRecord` builds on this and also keeps
 * "value" as `_value`.
 */
#pragma once

#include "qel/gameplay/social/rank/model/BaseRankRecord.h"
#include "qel/rules/club/ClubStates.h"

// A club's row. The club and its president have getters of their own, and `getCombat` returns the ranked value. The
// base's nickname, rid and value stay empty.
class ClubRankRecord : public BaseRankRecord {
 public:
  ClubRankRecord() {
    setRankType(RankType::kClub);
    // The base starts with `std::nullopt`. Here the getter has a value from the beginning, 0 until
    // a row brings a time.
    _lastOfflineTime = 0;
  }
  // Calling the base here as well would put the club's icon into `_headId` and the ranked value
  // into `_value`. Without that call `getHeadId` stays "0", and `getVipLevel` stays 0 because
  // "vip" goes to `_vip`.
  void synchronize(const Value& row) override {
    take(row["headImg"], _clubIcon);
    take(row["clubName"], _clubName);
    take(row["clubLevel"], _clubLevel);
    take(row["vip"], _vip);
    take(row["id"], _id);
    take(row["playerCount"], _ownerNum);
    take(row["playerMax"], _maxNum);
    take(row["presidentName"], _presidentName);
    take(row["presidentImg"], _presidentImg);
    take(row["clubId"], _clubId);
    take(row["president"], _presidentId);
    take(row["presidentHeroes"], _presidentHeroes);
    take(row["presidentSlogan"], _presidentSlogan);
    take(row["presidentLevel"], _presidentLevel);
    take(row["presidentCombat"], _presidentCombat);
    take(row["rank"], _rank);
    take(row["value"], _combat);
    // The base reads these two members from "retains" and "change"; club rows use the longer keys.
    take(row["retainsDay"], _retainsDay);
    take(row["changeNum"], _changeNum);
    take(row["announce"], _slogan);
    take(row["level"], _level);
    take(row["lastOfflineTime"], _lastOfflineTime);
    take(row["groupId"], _campId);
    if (isGiven(row["isApply"])) _applayState = row["isApply"].isOn() ? ApplyClubState::kHas : ApplyClubState::kNone;
    if (isGiven(row["online"]))
      _isOnline = row["online"].isOn() ? ClubMemberOnLineState::kOnline : ClubMemberOnLineState::kOffline;
  }

  ApplyClubState getApplayState() const { return _applayState; }
  void setApplayState(ApplyClubState applayState) { _applayState = applayState; }
  const std::string& getClubIcon() const { return _clubIcon; }
  const std::string& getClubName() const { return _clubName; }
  int64_t getClubLevel() const { return _clubLevel; }
  const std::string& getProprieterName() const { return _proprieterName; }
  int64_t getVip() const { return _vip; }
  const std::string& getId() const { return _id; }
  int64_t getOwnerNum() const { return _ownerNum; }
  int64_t getMaxNum() const { return _maxNum; }
  const std::string& getPresidentName() const { return _presidentName; }
  const std::string& getPresidentImg() const { return _presidentImg; }
  const std::string& getClubId() const { return _clubId; }
  const std::string& getPresidentId() const { return _presidentId; }
  // The base's `_online` isn't filled from a club's row, so `getOnline` can't replace this getter.
  ClubMemberOnLineState getIsOnline() const { return _isOnline; }
  const Value& getPresidentHeroes() const { return _presidentHeroes; }
  const std::string& getPresidentSlogan() const { return _presidentSlogan; }
  int64_t getPresidentLevel() const { return _presidentLevel; }
  int64_t getPresidentCombat() const { return _presidentCombat; }

 private:
  ApplyClubState _applayState = ApplyClubState::kHas;
  std::string _clubIcon;
  std::string _clubName;
  int64_t _clubLevel = 0;
  std::string _proprieterName;
  int64_t _vip = 0;
  std::string _id;
  int64_t _ownerNum = 0;
  int64_t _maxNum = 0;
  std::string _presidentName;
  std::string _presidentImg;
  std::string _clubId;
  std::string _presidentId;
  ClubMemberOnLineState _isOnline = ClubMemberOnLineState::kOffline;
  Value _presidentHeroes = Value::map();
  std::string _presidentSlogan;
  int64_t _presidentLevel = 0;
  int64_t _presidentCombat = 0;
};
