#pragma once

#include <string>

#include "foundation/Value.h"

// A player in one of a club's lists. Times are seconds of the server's clock.
class ClubPlayerRecord : public Object {
 public:
  virtual void synchronize(const Value& row) {
    _rid = row["rid"].asText();
    _name = row["nickname"].asText();
    _headId = row["headImg"].asText();
    _headFrameId = row["headFrame"].asText();
    _level = row["level"].asInt32();
    _vip = row["vip"].asInt32();
    _combat = row["combat"].asInt();
    _online = row["online"].asInt32();
    _lastOnlineTime = row["lastOnlineTime"].asInt();
  }

  const std::string& getRid() const { return _rid; }
  const std::string& getName() const { return _name; }
  const std::string& getHeadId() const { return _headId; }
  const std::string& getHeadFrameId() const { return _headFrameId; }
  int getLevel() const { return _level; }
  int getVip() const { return _vip; }
  int64_t getCombat() const { return _combat; }
  int64_t getTopHeroesCombat() const { return _combat; }
  // Returns 0 if the player isn't online.
  int getOnline() const { return _online; }
  int64_t getLastOnlineTime() const { return _lastOnlineTime; }

 private:
  std::string _rid, _name, _headId, _headFrameId;
  int _level = 0, _vip = 0, _online = 0;
  int64_t _combat = 0, _lastOnlineTime = 0;
};

template <class Row>
Ref<Row> readClubPlayer(const Value& row) {
  Ref<Row> record = make<Row>();
  record->synchronize(row);
  return record;
}
