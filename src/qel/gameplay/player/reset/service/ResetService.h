#pragma once

#include "qel/base/server/Service.h"

class ResetService : public Service {
 public:
  // Gives {`needResetIds`, `resetResult`}. In the background: the player goes on playing.
  void requestResetData(ResponseCallback callback) { sendRequest(newRequest(10601, {}, std::move(callback)), false); }
  void listenResetPush(Callback<void(int, const Value&)> handler) { addPushHandler(1501, std::move(handler)); }
};
