#include "host/GameUpdater.h"

#include "foundation/Log.h"

void GameUpdater::excutePatchCmd(const Value& payload, Callback<void()>) {
  logWarning("the patch to version {} was not installed: update the program instead", payload["targetV"].asText());
}
