#pragma once

#include "foundation/Value.h"
#include "qel/base/server/Service.h"

class BeautyStrategyService : public Service {
 public:
  // `params` holds {`flowerId`, `taskId`: counted from 1}. The answer's data are the rewards.
  void requestReward(const Value& params, ResponseCallback callback, bool notShowWaiting = false) {
    sendRequest(newRequest(14701, params, std::move(callback)), !notShowWaiting);
  }
};
