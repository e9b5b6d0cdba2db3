#pragma once

#include <string>

#include "qel/gameplay/heroes/hero/team/Team.h"

// Returns the hero of the team's first wave who has the most of something, the first of equals. "" if nobody has at
// least `least`.
inline std::string findHeroWithMost(const Team& team, const Callback<int64_t(const Hero&)>& measure, int64_t least) {
  std::string found;
  for (const Hero* hero : team.getMemberHeroes())
    if (const int64_t amount = measure(*hero); amount >= least) {
      found = hero->getId();
      least = amount + 1;
    }
  return found;
}
