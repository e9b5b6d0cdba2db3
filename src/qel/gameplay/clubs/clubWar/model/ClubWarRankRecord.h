/*
 * Turns one leaderboard row of the server's data into typed fields, once, so that readers needn't
 * look into the `Value` again. There are no setters: a newer row for a rank replaces the whole
 * record in `ClubWarRankList`.
 */
#pragma once

#include <string>

#include "foundation/Value.h"

// A row of the war's damage leaderboard. A rank below 1 means that the player isn't ranked.
class ClubWarRankRecord {
 public:
  explicit ClubWarRankRecord(const Value& row)
      : _rank(row["rank"].asInt()),
        _value(row["value"].asInt()),
        _rid(row["rid"].asText()),
        _nickName(row["nickname"].asText()),
        _level(row["level"].asInt32()),
        _headId(row["headImg"].asText()),
        _headFrame(row["headFrame"].asText()),
        _clubName(row["clubName"].asText()),
        _clubId(row["clubId"].asText()),
        _secId(row["secId"].asText()),
        _avatarId(row["avatar"].asText()) {}

  int64_t getRank() const { return _rank; }
  int64_t getValue() const { return _value; }
  const std::string& getRid() const { return _rid; }
  const std::string& getNickName() const { return _nickName; }
  int getLevel() const { return _level; }
  const std::string& getHeadId() const { return _headId; }
  const std::string& getHeadFrame() const { return _headFrame; }
  const std::string& getClubName() const { return _clubName; }
  const std::string& getClubId() const { return _clubId; }
  const std::string& getSecId() const { return _secId; }
  const std::string& getAvatarId() const { return _avatarId; }

 private:
  // Not const, because `insert_or_assign` overwrites a record by assignment when its rank arrives
  // again. Members are initialized in this order, whatever the constructor's list says.
  int64_t _rank, _value;
  std::string _rid, _nickName;
  int _level;
  std::string _headId, _headFrame, _clubName, _clubId, _secId, _avatarId;
};
