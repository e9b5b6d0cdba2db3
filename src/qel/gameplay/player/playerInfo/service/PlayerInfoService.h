#pragma once

#include "qel/base/server/Service.h"

class PlayerInfoService : public Service {
 public:
  // Takes {`showType`, `rid`} and the `extraData` of `PlayerInfoSystem::tryEnterInfoView`.
  void requestPlayerInfo(const Value& params, bool blockUI, ResponseCallback callback) {
    sendRequest(newRequest(10618, params, std::move(callback)), blockUI);
  }
};
