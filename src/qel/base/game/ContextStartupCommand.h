#pragma once

#include "vosk/Command.h"

// Loads the module "launch" and opens the first scene, the login. In packages that have a prologue, players who haven't
// seen it yet begin with that.
class ContextStartupCommand : public Command {
 public:
  void execute(const Event& event) override;
};
