#pragma once

#include <optional>

#include "server/core/Record.h"
#include "server/core/ServerHook.h"
#include "server/world/CalendarPattern.h"

// Every season, round and event: a row of the table "Calendar", which repeats for ever.
//
//   const CalendarPhase season = Calendar::require(call.server, "Arena", "fight");
//   Operations().on(Calendar::kPhaseEnd, "Arena", paySeason)
namespace Calendar {

CalendarPhase at(std::string_view id, int64_t time);
CalendarPhase now(const GameServer& server, std::string_view id);
// Refuses the call unless it is open, and in that phase if one is named.
CalendarPhase require(const GameServer& server, std::string_view id, std::string_view phase = {});

// Key: the row's id. Each phase that has ended is settled once, in the order of time, and before any request sees the
// next one; also when the server was off. Meanwhile the server's clock shows the phase's end.
inline const ServerHook<void(GameServer& server, const CalendarPhase& ended)> kPhaseEnd{"Calendar::kPhaseEnd"};

// A row without `Start` begins for each player by himself, with the day on which this is first called.
void beginFor(Record& player, std::string_view id);
// Nothing before it has begun for him.
std::optional<CalendarPhase> nowFor(const Record& player, std::string_view id);

// The server calls this. Gives the time at which there is more to settle.
int64_t settle(GameServer& server);

}  // namespace Calendar
