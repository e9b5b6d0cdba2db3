#pragma once

#include "qel/base/server/Service.h"

class ResetService : public Service {
 public:
  // Answers with {`needResetIds`, `resetResult`}. Doesn't block the player's input.
  void requestResetData(ResponseCallback callback) { sendRequest(newRequest(10601, {}, std::move(callback)), false); }
  void listenResetPush(Callback<void(int, const Value&)> handler) { addPushHandler(1501, std::move(handler)); }
};
