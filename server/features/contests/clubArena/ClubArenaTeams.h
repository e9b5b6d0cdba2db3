#pragma once

#include <vector>

#include "server/core/Record.h"

class Strength;

// A player's teams for the themes of the running season. Each hero can be in one of them only.
namespace ClubArenaTeams {

// Returns `Value()` for a person without a team in the theme.
Value get(const Record& player, std::string_view theme);
// Returns a team for each theme, to which the townsman's heroes are dealt in turn. If there are fewer heroes than
// themes, some fight twice.
std::vector<Value> deal(const Record& townsman, const Strength& strength);
// Returns a team of the strongest heroes who fight in no other theme. Refuses the call if there are none.
Value pickStrongest(const Record& player, std::string_view theme);
// Returns the combat that the player would have in the theme: that of the saved team, or else of the strongest free
// heroes.
int64_t estimate(const Record& player, std::string_view theme);

// Saves a team, and returns it with its `combat`. Refuses the call if the team isn't allowed.
Value save(Record& player, std::string_view theme, const Value& wanted);
// Takes a hero out of a team, and returns the team like `save`. If nobody is left on the field, a substitute takes the
// place. Refuses the call if the hero isn't in the team. Also refuses to remove the last hero unless `mayEnd` is true.
Value release(Record& player, std::string_view theme, const std::string& heroId, bool mayEnd);
// Drops the teams of themes that this season doesn't have, so that their heroes are free again.
void dropPastThemes(Record& player);

// Returns {combat, leader}. The leader is the strongest hero of the team.
Value measure(const Strength& strength, const Value& team);
// Returns a list of `measure` for a townsman's teams. Townsfolk don't change, so it is worked out once and kept.
Value measureTownsman(GameServer& server, const std::string& rid);
Value build(const Record& player, std::string_view theme);
// Returns {team, heroes} for a player's card.
Value show(const Record& player, std::string_view theme);

}  // namespace ClubArenaTeams
