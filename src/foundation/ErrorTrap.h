#pragma once

#include <string>

#include "foundation/Callback.h"

// What the trap caught, for whoever shows or sends it on.
struct TrappedError {
  std::string message;      // "src/qel/x/Y.cpp:12: no such hero"
  std::string description;  // "no such hero"
  std::string traceback;    // a line for each call that led there
};

// Runs a function and catches what it throws: the error is reported, the code that raised it stops
// there, and the game goes on. Gives whether the function returned normally.
bool trycall(const Callback<void()>& function);

// Called for a trapped error after its console report; the same error is told once a minute. The game
// shows a message box and tells the bug tracer; without a handler the console report is all.
void setTrapHandler(Callback<void(const TrappedError&)> handler);
