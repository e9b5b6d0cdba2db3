#pragma once

#include <string_view>

class GameServer;
class Record;

// What the server's own counters do when they start over, by the ids of the table "Reset".
namespace Resets {

// The player's first day.
void begin(GameServer& server, Record& player);
void run(GameServer& server, Record& player, std::string_view resetId);

}  // namespace Resets
