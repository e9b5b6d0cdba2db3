#pragma once

#include "vosk/Injectable.h"

// Asks to follow a link: {`url`, `extParams`}. `extParams.stopSoundId` is the handle of a sound that is stopped first;
// the other fields go to the view. Injected objects may call `openUrl` instead.
DEFINE_EVENT(EVT_OPENURL);

class LinkResponder : public Injectable {
 protected:
  void userInject() override;

 private:
  void onOpenUrl(const Event& event);
};
