#pragma once

#include "vosk/Command.h"

// Brings the launch modules in and opens the first scene.
class ContextStartupCommand : public Command {
 public:
  void execute(const Event& event) override;
};
