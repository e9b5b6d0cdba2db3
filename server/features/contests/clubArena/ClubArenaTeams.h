#pragma once

#include <vector>

#include "server/core/Record.h"

class Strength;

// A team for each theme of the running season. A hero stands in one of them only.
namespace ClubArenaTeams {

// Nothing while a person has none there.
Value get(const Record& player, std::string_view theme);
// A townsman's heroes, shared out in the order of the themes. With fewer than three, one fights twice.
std::vector<Value> deal(const Record& townsman, const Strength& strength);
// The strongest who stand in no other theme.
Value pickStrongest(const Record& player, std::string_view theme);
// How strong he will be there: with his team, or else with that one.
int64_t estimate(const Record& player, std::string_view theme);

// Refuses what isn't sound. These two give the team as it is now, with its `combat`.
Value save(Record& player, std::string_view theme, const Value& wanted);
// A substitute moves up for the last one on the field. Refuses the very last hero unless the team `mayEnd`.
Value release(Record& player, std::string_view theme, const std::string& heroId, bool mayEnd);
// The heroes of themes that the season lacks are free again.
void dropPastThemes(Record& player);

// {combat, leader}: the strongest hero of it.
Value measure(const Strength& strength, const Value& team);
// A list of those figures for a townsman's teams. He doesn't change, so they are worked out once and kept.
Value measureTownsman(GameServer& server, const std::string& rid);
Value build(const Record& player, std::string_view theme);
// For a player's card: {team, heroes}.
Value show(const Record& player, std::string_view theme);

}  // namespace ClubArenaTeams
