#pragma once

#include "server/core/ServerHook.h"

// Whether a player's session may use what is meant for developers. Nobody may, unless a console answers the hook.
namespace ConsoleRight {

inline const ServerHook<bool(GameServer& server, const std::string& rid)> kHolds{"ConsoleRight::kHolds",
                                                                                 HookName::kOneForEachKey};

inline bool isHeldBy(GameServer& server, const std::string& rid) {
  const auto holds = kHolds.find("");
  return holds && holds(server, rid);
}

}  // namespace ConsoleRight
