#pragma once

#include "qel/base/server/Service.h"

class WaitingManager;

// The two questions to the web API before there is a connection, and the first one over it.
class LoginService : public Service {
 public:
  // `status` is 0 when no answer came within 15 seconds.
  using WebCallback = Callback<void(int status, const std::string& answer)>;

  void vmsRequest(const std::string& url, const Value& version, WebCallback callback);
  void requestLogin(const std::string& url, const Value& params, WebCallback callback);
  void requestPlayerInfo(const Value& params, bool blockUI, ResponseCallback callback);

 private:
  void post(const std::string& url, int operation, const Value& params, WebCallback callback);

  Inject<WaitingManager> _waitingManager{this};
};
