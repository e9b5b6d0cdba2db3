/*
 * Matches a target against a hero's place: "TEAM" must be followed by exactly the team's type,
 * anything else must equal the row's name.
 */
#include "qel/rules/effects/PlaceTargets.h"

#include "qel/rules/heroes/TeamRules.h"

bool reachesPlace(std::string_view target, int position, std::string_view teamType) {
  constexpr std::string_view kTeam = "TEAM";
  if (position <= 0) return false;
  if (target.starts_with(kTeam)) return target.substr(kTeam.size()) == teamType;
  return target == TeamRules::BattlePosEffects(position);
}
