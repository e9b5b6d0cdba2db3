#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// A fighter record and where it stands; place 0 is a substitute's. Whoever was sent to the field without a place has
// -1, which no field knows.
struct FighterInTeam {
  Value fighter;
  int place = 0;
  int wave = 1;
};

// Whom a player's battle data hold: wave by wave, then the substitutes.
std::vector<FighterInTeam> listFighters(const Value& battleData);
void setFighters(Value& battleData, const std::vector<FighterInTeam>& fighters);

// A player's battle data as the game server sends them when a battle begins.
Value assembleBattleData(const std::string& playerId, const std::string& name,
                         const std::vector<FighterInTeam>& fighters, int64_t combat);

// A hero whom nobody owns, for the prologue, trials and tools. A player's own: strength/HeroFighter.h.
struct HeroInTeam {
  std::string heroId;
  int place = 0;
  int level = 1;
  int star = 1;
};

// The hero's fighter record, from the table "HeroBattle" and grown by its level and stars.
Value makeHeroRecord(const HeroInTeam& hero);

// The battle data of such heroes. Those without a place are substitutes in their order. Throws for a hero that the
// table lacks.
Value makePlayerBattleData(const std::string& playerId, const std::string& name, const std::vector<HeroInTeam>& team);
