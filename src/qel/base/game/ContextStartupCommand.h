#pragma once

#include "vosk/Command.h"

// Loads the module "launch" and opens the first scene: the login, or a prologue in packages that have one.
class ContextStartupCommand : public Command {
 public:
  void execute(const Event& event) override;
};
