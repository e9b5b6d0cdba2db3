#pragma once

#include "foundation/Random.h"
#include "server/features/clubs/clubWar/ClubWar.h"

namespace WarFights {

inline constexpr std::string_view kGameEnv = "CLUBWAR";

struct Outcome {
  std::string fortId;
  bool isWon = false;
  // In the defender's health points.
  int64_t damage = 0, healthLeft = 0, fullHealth = 0;
};

// Against one who sits in a fort. With a person on either side it is a real battle, and keeps a report; among townsfolk
// it is reckoned from their combat. Both keep their wounds, and the damage counts for the attacker's rank.
Outcome fight(ClubWar& war, WarFighter& attacker, WarFighter& defender, Random& random = Random::shared());

}  // namespace WarFights
