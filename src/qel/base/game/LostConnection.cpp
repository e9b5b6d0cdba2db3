#include "qel/base/game/LostConnection.h"

#include "engine/stage/Scheduler.h"
#include "host/App.h"
#include "qel/base/server/ServerEvents.h"
#include "qel/base/text/Strings.h"
#include "qel/base/view/ViewEvents.h"

void LostConnection::userInject() {
  mapEventListener(EVT_CONNECTION_BROKEN, &LostConnection::onConnectionBroken);
  mapEventListener(EVT_SCENE_ENTERED, &LostConnection::onSceneEntered);
}

void LostConnection::onConnectionBroken(const Event& event) {
  _reason = event.getData()["text"].asText();
  showAlert();
}

// The old scene has taken the alert with it, for instance when a battle ends behind it. The new scene shows it again
// one frame later, after its first screen has opened.
void LostConnection::onSceneEntered() {
  if (_reason) delayCallByTime(0, bind(&LostConnection::showAlert));
}

// The answer restarts the game, so that nothing of the old player's state stays.
void LostConnection::showAlert() {
  dispatch(PopupEvent("alertView",
                      Value::map({{"title", Strings::get("Connection_Lost")},
                                  {"content", *_reason},
                                  {"sureBtn", Value::map({{"btnText", Strings::get("Connection_ToLogin")}})},
                                  {"notMaskClose", true},
                                  {"mustAnswer", true}}),
                      [](const Value&) { app::reboot(); }));
}
