#pragma once

#include "server/core/ServerHook.h"

class GameServer;
class Grants;

namespace BattleBuffs {

// Runs when a team is built for a battle, and may strengthen its heroes through `grants`. This doesn't change the
// combat that players see. `environment` is the battle's `GameEnvType`.
inline const ServerHook<void(const GameServer& server, std::string_view environment, const Grants& grants)> kGrant{
    "BattleBuffs::kGrant"};

}  // namespace BattleBuffs
