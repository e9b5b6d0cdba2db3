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
// A failure that the caller explains to the player itself shows no common toast:
//
//   sendRequest(newRequest(10411, params, std::move(callback)).answering({10527}), blockUI);
class Service : public Injectable {
 public:
  Request newRequest(int operation, Value params, ResponseCallback callback) const;
  // Returns the parameters for a few requests that need none. Servers have always got this one entry with them.
  static Value placeholderParameters() { return Value::map({{"key", "value"}}); }
  // With `blockUI` the player can do nothing else until the answer has come.
  void sendRequest(Request request, bool blockUI);

  // Adds a handler, which gets the push's id and the push.
  void addPushHandler(int pushId, Callback<void(int, const Value&)> handler);

  // Returns the handler that lets the player wait for an answer that comes as a push.
  WaitingHandler* getWaitingHandler() const { return _waitingHandler.get(); }

 private:
  Inject<WaitingHandler> _waitingHandler{this};
};
