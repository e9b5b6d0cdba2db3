#pragma once

#include "qel/base/server/Request.h"
#include "qel/base/server/WaitingHandler.h"
#include "vosk/Injectable.h"

// Base of a feature's requests to the game server, one line each:
//
//   void MailService::requestClaim(const Value& params, bool blockUI, ResponseCallback callback) {
//     sendRequest(newRequest(10411, params, std::move(callback)), blockUI);
//   }
//
// A code that the caller explains to the player himself goes without the common toast:
//
//   sendRequest(newRequest(10411, params, std::move(callback)).answering({10527}), blockUI);
class Service : public Injectable {
 public:
  Request newRequest(int operation, Value params, ResponseCallback callback) const;
  // With `blockUI` the player can do nothing else until the answer is there.
  void sendRequest(Request request, bool blockUI);

  // Called with the push's id and the push.
  void addPushHandler(int pushId, Callback<void(int, const Value&)> handler);

  // For answers that come as a push.
  WaitingHandler* getWaitingHandler() const { return _waitingHandler.get(); }

 private:
  Inject<WaitingHandler> _waitingHandler{this};
};
