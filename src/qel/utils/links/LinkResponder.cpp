/*
 * Receives link events and passes them to `openUrl` with itself as the context, so a sender needs
 * nothing but the event.
 */
#include "qel/utils/links/LinkResponder.h"

#include "qel/utils/links/UrlEntryManage.h"
#include "qel/utils/qelAudio.h"

void LinkResponder::userInject() { mapEventListener(EVT_OPENURL, &LinkResponder::onOpenUrl); }

void LinkResponder::onOpenUrl(const Event& event) {
  const Value& extra = event.getData()["extParams"];
  if (extra.has("stopSoundId")) qelAudio::stop(static_cast<qelAudio::Handle>(extra["stopSoundId"].asInt()));
  openUrl(*this, event.getData()["url"].text(), extra);
}
