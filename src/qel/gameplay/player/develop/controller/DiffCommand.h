#pragma once

#include "vosk/Command.h"

// Runs for every change of the player's data that the server sends, before anybody else hears of it.
class DiffCommand : public Command {
 public:
  void execute(const Event& event) override;
};
