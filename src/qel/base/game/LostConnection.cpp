#include "qel/base/game/LostConnection.h"

#include "host/App.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"

void LostConnection::userInject() { mapEventListener(EVT_CONNECTION_BROKEN, &LostConnection::onConnectionBroken); }

// A fresh game: nothing of the old player's state stays.
void LostConnection::onConnectionBroken(const Event& event) {
  dispatch(PopupEvent("alertView",
                      Value::map({{"title", Strings::get("Connection_Lost")},
                                  {"content", event.getData()["text"]},
                                  {"sureBtn", Value::map({{"btnText", Strings::get("Connection_ToLogin")}})},
                                  {"notMaskClose", true}}),
                      [](const Value&) { app::reboot(); }));
}
