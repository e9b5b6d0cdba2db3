#pragma once

#include "qel/base/server/Service.h"

class WaitingManager;

// The requests of the login: two to the web API before there is a connection to the game server, and the first one over
// that connection.
class LoginService : public Service {
 public:
  // `status` is the HTTP status, or 0 if no whole answer came.
  using WebCallback = Callback<void(int status, const std::string& answer)>;

  void vmsRequest(const std::string& url, const Value& version, WebCallback callback);
  void requestLogin(const std::string& url, const Value& params, WebCallback callback);
  void requestPlayerInfo(const Value& params, bool blockUI, ResponseCallback callback);

 private:
  void post(const std::string& url, int operation, const Value& params, WebCallback callback);

  Inject<WaitingManager> _waitingManager{this};
};
