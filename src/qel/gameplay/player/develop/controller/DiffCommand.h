#pragma once

#include "vosk/Command.h"

// Runs for each answer of the server, even if it changes nothing. It gives the changes of the player's data to the
// Systems first, then sends the events by which screens refresh.
class DiffCommand : public Command {
 public:
  void execute(const Event& event) override;
};
