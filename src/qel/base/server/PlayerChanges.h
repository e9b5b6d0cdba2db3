#pragma once

#include "qel/base/server/Service.h"
#include "qel/rules/ServerProtocol.h"

// For a push that says that something has happened to the player. The push carries no changes, since it could get lost
// or overtake an answer; they are applied when the callback runs. The player isn't held up meanwhile.
inline void fetchPlayerChanges(Service& service, ResponseCallback callback = {}) {
  service.sendRequest(service.newRequest(ServerProtocol::kPlayerChanges, {}, std::move(callback)), false);
}
