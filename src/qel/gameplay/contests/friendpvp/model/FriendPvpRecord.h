#pragma once

#include <string>

#include "foundation/Value.h"

enum class FPVPPlayerStatus { kOffline = 0, kOnline = 1, kBusy = 2 };

// A player whom the host may invite.
class FriendPvpRecord {
 public:
  // Takes over the player's data. A field that is missing stays as it was.
  void synchronize(const Value& data);

  // Returns `kOnline` unless the server has said otherwise.
  FPVPPlayerStatus getStatus() const;
  const std::string& getRid() const { return _rid; }
  const std::string& getNickName() const { return _nickName; }
  const std::string& getHeadId() const { return _headId; }
  const std::string& getHeadFrameId() const { return _headFrameId; }
  const std::string& getUnionName() const { return _unionName; }
  const std::string& getSlogan() const { return _slogan; }
  const std::string& getCampId() const { return _campId; }
  const Value& getHeroes() const { return _heroes; }
  int64_t getLevel() const { return _level; }
  int64_t getVipLevel() const { return _vipLevel; }
  int64_t getCombat() const { return _combat; }
  int64_t getRank() const { return _rank; }
  int64_t getFamiliarity() const { return _familiarity; }
  int64_t getLastOfflineTime() const { return _lastOfflineTime; }
  // Returns the player's grade on the ladder, or 0 without one.
  int getGrade() const { return static_cast<int>(_grade); }
  bool getIsFriend() const { return _isFriend != 0; }

 private:
  std::string _rid, _nickName, _headId, _headFrameId, _unionName, _slogan, _campId;
  Value _heroes = Value::list();
  int64_t _level = 0, _vipLevel = 0, _combat = 0, _rank = 0, _familiarity = 0, _lastOfflineTime = 0, _grade = 0;
  int64_t _isFriend = 0;
  // 0 in `_online` means offline, and 0 in `_playerState` means busy.
  int64_t _online = 1, _playerState = 1;
};
