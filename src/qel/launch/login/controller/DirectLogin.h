#pragma once

#include <string>

#include "foundation/Callback.h"

class Injector;

// What the account login would otherwise answer: the server's address, the player's id and the token.
struct DirectAccess {
  std::string address;
  int port;
  std::string rid, token;
  // The web address to which payments are reported.
  std::string payUrl;
};

// Logs the player in without the login screen, for tests and for looking at a single screen: connects, and takes the
// same steps as the loading screen. The features must be loaded.
void logInDirectly(Injector& injector, const DirectAccess& access, Callback<void(bool isIn)> done);
