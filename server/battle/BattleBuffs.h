#pragma once

#include "server/core/ServerHook.h"

class GameServer;
class Grants;

namespace BattleBuffs {

// May strengthen the heroes of any team that is built for that `GameEnvType`. The combat is told without it.
inline const ServerHook<void(const GameServer& server, std::string_view environment, const Grants& grants)> kGrant{
    "BattleBuffs::kGrant"};

}  // namespace BattleBuffs
