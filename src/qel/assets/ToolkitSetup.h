#pragma once

#include "vosk/Injectable.h"

// What screens rely on, before the first one: fonts and files of the language, caption effects for layouts,
// preloading, the device's safe area.
class ToolkitSetup : public Injectable {
 protected:
  void userInject() override;
};
