#pragma once

#include <string>

#include "foundation/Value.h"

// A player in one of the friends' lists.
class FriendRecord {
 public:
  explicit FriendRecord(const Value& row)
      : _rid(row["rid"].asText()),
        _nickName(row["nickname"].asText()),
        _headId(row["headImg"].asText()),
        _headFrameId(row["headFrame"].asText()),
        _level(row["level"].asInt32()),
        _online(row["online"].asInt32()),
        _topHeroesCombat(row["topHeroesCombat"].asInt()),
        _lastOfflineTime(row["lastOfflineTime"].asInt()) {}

  const std::string& getRid() const { return _rid; }
  const std::string& getNickName() const { return _nickName; }
  const std::string& getHeadId() const { return _headId; }
  const std::string& getHeadFrameId() const { return _headFrameId; }
  int getLevel() const { return _level; }
  int64_t getTopHeroesCombat() const { return _topHeroesCombat; }
  // Returns 1 while that player is online.
  int getOnline() const { return _online; }
  int64_t getLastOfflineTime() const { return _lastOfflineTime; }

 private:
  std::string _rid, _nickName, _headId, _headFrameId;
  int _level, _online;
  int64_t _topHeroesCombat, _lastOfflineTime;
};
