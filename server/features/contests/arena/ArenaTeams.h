#pragma once

#include "qel/rules/ArenaTeamType.h"
#include "server/core/Record.h"

// A side's teams in the running season: one, or three. Outside triple seasons the attack team also defends.
namespace ArenaTeams {

// As saved, without heroes that he may not field there; dealt when that leaves one empty, or none were saved.
Value get(const Record& player, ArenaTeamType type);
// For his card: those that defend, with their `combat`. A second wave is listed as a team of its own.
Value describeDefence(const Record& player);
Value deal(const Record& player);
// Refuses teams that aren't sound.
void save(Record& player, ArenaTeamType type, const Value& teams);
// The battle data of the team for that course; the first stands in for those he lacks.
Value build(const Record& player, ArenaTeamType type, size_t course);
size_t countCourses(const GameServer& server);

// {combat, avatarId}
Value measure(const Record& player, ArenaTeamType type);
// Lends him the owner's strongest hero that he hasn't got yet: {id, hero}, or nothing.
Value lend(Record& player, const Record& owner);

}  // namespace ArenaTeams
