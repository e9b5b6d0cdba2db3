#pragma once

#include <string>

#include "foundation/Callback.h"

class Injector;

// Who plays where, as the account login would answer it.
struct DirectAccess {
  std::string address;
  int port;
  std::string rid, token;
  // Where payments are told; otherwise the account login gives it.
  std::string payUrl;
};

// Past the login screen, for tests and for whoever looks at a single screen: connects, and takes the same steps
// as the loading screen. The features must be loaded.
void logInDirectly(Injector& injector, const DirectAccess& access, Callback<void(bool isIn)> done);
