#pragma once

#include "vosk/Injectable.h"

// Asks to follow a link: {`url`, `extParams`}. `extParams.stopSoundId` is the handle of a sound that is stopped first.
// `openUrl` gets `extParams` as its `extraData`. Injected objects can also call `openUrl` themselves.
DEFINE_EVENT(EVT_OPENURL);

class LinkResponder : public Injectable {
 protected:
  void userInject() override;

 private:
  void onOpenUrl(const Event& event);
};
