#pragma once

#include "server/core/ServerHook.h"

class GameServer;
class Grants;

namespace BattleBuffs {

// Runs for each team that is built for a battle of its key, a `GameEnvType`, and may strengthen the heroes. The combat
// that the players see is without it.
inline const ServerHook<void(const GameServer& server, std::string_view environment, const Grants& grants)> kGrant{
    "BattleBuffs::kGrant"};

}  // namespace BattleBuffs
