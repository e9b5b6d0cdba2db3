#pragma once

#include <vector>

#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/fansClub/BeautyFansClub.h"

// All fans clubs, and what they have gathered together.
class BeautyFansClubList {
 public:
  BeautyFansClubList();
  // `data` may lack any of its fields.
  void sync(const Value& data);

  BeautyFansClub* getFansClubById(std::string_view id) const;
  // Returns the clubs in the order of "Sort".
  const std::vector<Ref<BeautyFansClub>>& getBeautyFansClubList() const { return _list; }
  int64_t getLastReceiveTime() const { return _lastReceiveTime; }
  // As of the last sync: the seconds until the clubs stop gathering, and what could be collected.
  int64_t getRemainingTime() const { return _remainingTime; }
  const Value& getHungUpReward() const { return _hungUpReward; }

 private:
  std::vector<Ref<BeautyFansClub>> _list;
  int64_t _lastReceiveTime = 0, _remainingTime = 0;
  Value _hungUpReward = Value::list();
};
