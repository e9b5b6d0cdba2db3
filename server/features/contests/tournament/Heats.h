#pragma once

#include <optional>

#include "server/features/contests/tournament/Heat.h"
#include "server/world/Calendar.h"

// The heats of the day, and which of them is a player's. Only a heat that a person has joined or bet on is fought.
namespace tournament::Heats {

// The one that takes applications; none in the last half hour of the day.
std::optional<Heat> findNext(GameServer& server);
// The same with a field, and from now on it will be fought. Refuses with the code when there is none.
Heat openNext(const Record& player, int code);

// What the server notes of a player: the ids of the heats that he last `applied` to and `bet` on, and what he has
// `watched`.
Record& getNotes(const Record& player);
// For "applied" or "bet".
std::optional<Heat> findToday(const Record& player, std::string_view deed);
// The one he applied to; one he bet on, until its display ends; otherwise the next.
std::optional<Heat> findOnShow(const Record& player);
// The one on show once it has begun, otherwise his last one.
std::optional<Heat> findReported(const Record& player);
Value getLastChampion(GameServer& server);

// Plays what is due in all heats, and pays for those that have ended.
void settle(GameServer& server);
void endDay(GameServer& server, const CalendarPhase& ended);

// His heat of yesterday is only fought once he comes to the tournament.
void rememberVeteran(Record& veteran);
void catchUpVeteran(const Record& player);

}  // namespace tournament::Heats
