#pragma once

#include "foundation/Value.h"
#include "qel/base/server/Service.h"

class BeautyPageantService : public Service {
 public:
  enum Operation {
    kEnter = 42600,
    kPreDailyReward,
    kGive,  // {`roundId`, `sideId`, `itemId`, `count`}
    kFreeRoses,
    kBuyPresents,  // {`itemId`, `count`}
    kScoreReward,  // {`roundId`, `step`}
    kFans,         // {`rankType`, `subId`, `first`, `last`}
    kThrone,
    kWorship,  // {`rid`}
    kLeftReward,
    kChooseHeroine,  // {`heroId`}
  };
  void request(Operation operation, const Value& params, ResponseCallback callback, bool notShowWaiting = false) {
    sendRequest(newRequest(operation, params, std::move(callback)), !notShowWaiting);
  }
};
