#pragma once

#include "foundation/Value.h"

class GameServer;

// What the player fights with: the heroes and places come from the team that his game names, their
// strength from his own record here. The team has the form of a player's battle data. Refuses one that
// can't be.
Value makeOwnBattleTeam(GameServer& server, const std::string& rid, const Value& team);
