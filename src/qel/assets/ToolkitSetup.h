#pragma once

#include "vosk/Injectable.h"

// Fonts, caption effects for layouts, and the device's safe area, before the first screen.
class ToolkitSetup : public Injectable {
 protected:
  void userInject() override;
};
