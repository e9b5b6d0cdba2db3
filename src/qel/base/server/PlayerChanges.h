#pragma once

#include "qel/base/server/Service.h"
#include "qel/rules/ServerProtocol.h"

// Asks the server for changes of the player's data, which have been applied when the callback runs. Call it for a push
// that says that something has happened to the player: the push itself carries no changes, since it could get lost or
// overtake an answer. The player can go on playing meanwhile.
inline void fetchPlayerChanges(Service& service, ResponseCallback callback = {}) {
  service.sendRequest(service.newRequest(ServerProtocol::kPlayerChanges, {}, std::move(callback)), false);
}
