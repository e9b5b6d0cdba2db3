#pragma once

#include "vosk/Injectable.h"

// Asks to follow a link: {`url`, `extParams`}. `extParams.stopSoundId` is a sound that ends first; the rest
// goes to the view. Whoever has an injector may call `openUrl` instead.
DEFINE_EVENT(EVT_OPENURL);

class LinkResponder : public Injectable {
 protected:
  void userInject() override;

 private:
  void onOpenUrl(const Event& event);
};
