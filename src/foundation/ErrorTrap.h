#pragma once

#include <string>

#include "foundation/Callback.h"

// An error that `trycall` has caught.
struct TrappedError {
  std::string message;      // the place, if it is known, and the description: "qel+0x1234: no such hero"
  std::string description;  // "no such hero"
  std::string traceback;    // a line for each call that led there
};

// Runs a function and catches what it throws: the error is reported, the function stops there, and the game goes on.
// Returns true if the function returned normally.
bool trycall(const Callback<void()>& function);

// Sets what is called for a trapped error, after it was logged. An error that repeats is logged and told only once a
// minute. The game's handler reports the error, and shows a message box if the package's settings ask for it.
void setTrapHandler(Callback<void(const TrappedError&)> handler);
