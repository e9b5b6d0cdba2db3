#pragma once

#include "foundation/Random.h"
#include "server/features/clubs/clubWar/ClubWar.h"

namespace WarFights {

inline constexpr std::string_view kGameEnv = "CLUBWAR";

struct Outcome {
  std::string fortId;
  bool isWon = false;
  // The health that the defender has lost in this fight, has left, and has when healthy, in points.
  int64_t damage = 0, healthLeft = 0, fullHealth = 0;
};

// Lets a fighter attack one who sits in a fort. If one of them is a person, it is a real battle with a report. Between
// townsfolk it is worked out from their combat. Both keep their wounds, and the damage counts for the attacker's rank.
Outcome fight(ClubWar& war, WarFighter& attacker, WarFighter& defender, Random& random = Random::shared());

}  // namespace WarFights
