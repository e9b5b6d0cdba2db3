#pragma once

#include "vosk/Injectable.h"

// Gives layouts the game's fonts and caption effects, before the first screen.
class ToolkitSetup : public Injectable {
 protected:
  void userInject() override;
};
