#pragma once

#include <vector>

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClub.h"

// All fans clubs, and what they have gathered together.
class BeautyFansClubList {
 public:
  BeautyFansClubList();
  // Every key is optional.
  void sync(const Value& data);

  BeautyFansClub* getFansClubById(std::string_view id) const;
  // By "Sort".
  const std::vector<Ref<BeautyFansClub>>& getBeautyFansClubList() const { return _list; }
  int64_t getLastReceiveTime() const { return _lastReceiveTime; }
  // At the last sync: the seconds until the output stands still, and what lay ready.
  int64_t getRemainingTime() const { return _remainingTime; }
  const Value& getHungUpReward() const { return _hungUpReward; }

 private:
  std::vector<Ref<BeautyFansClub>> _list;
  int64_t _lastReceiveTime = 0, _remainingTime = 0;
  Value _hungUpReward = Value::list();
};
