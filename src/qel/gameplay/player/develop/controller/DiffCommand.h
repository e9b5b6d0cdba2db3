#pragma once

#include "vosk/Command.h"

// Runs for each change of the player's data that the server sends. It gives the change to the Systems first, then sends
// the events by which screens refresh.
class DiffCommand : public Command {
 public:
  void execute(const Event& event) override;
};
