#pragma once

#include "vosk/Injectable.h"

// Sets up what screens rely on: the fonts and files of the language, text styles for layouts, click sounds, preloading,
// and the device's safe area.
class ToolkitSetup : public Injectable {
 protected:
  void userInject() override;
};
