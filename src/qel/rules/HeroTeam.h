#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// A hero as it goes into a battle, and where it stands; place 0 is a substitute's.
struct HeroInTeam {
  std::string heroId;
  int place = 0;
  int level = 1;
  int star = 1;
};

// The hero's fighter record, from the table "HeroBattle" and grown by its level and stars.
Value makeHeroRecord(const HeroInTeam& hero);

// A player's battle data as the game server sends them when a battle begins. Heroes without a place are
// substitutes in their order. Throws for a hero that the table lacks.
Value makePlayerBattleData(const std::string& playerId, const std::string& name, const std::vector<HeroInTeam>& team);
