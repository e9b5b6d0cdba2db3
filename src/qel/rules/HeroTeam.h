#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"

// A fighter's record and where the fighter stands. Place 0 means a substitute; -1 means that the battle data put the
// fighter into a wave without a place.
struct FighterInTeam {
  Value fighter;
  int place = 0;
  int wave = 1;
};

// Returns the fighters of a player's battle data: wave by wave, then the substitutes.
std::vector<FighterInTeam> listFighters(const Value& battleData);
void setFighters(Value& battleData, const std::vector<FighterInTeam>& fighters);

// Returns a player's battle data as the game server sends them when a battle begins.
Value assembleBattleData(const std::string& playerId, const std::string& name,
                         const std::vector<FighterInTeam>& fighters, int64_t combat);

// A hero whom no player owns, such as one of the prologue or of a ladder match. For a player's own heroes see
// strength/HeroFighter.h.
struct HeroInTeam {
  std::string heroId;
  int place = 0;
  int level = 1;
  int star = 1;
};

// Returns the hero's fighter record, made from the table "HeroBattle" and strengthened by level and star.
Value makeHeroRecord(const HeroInTeam& hero);

// Returns the battle data of a team. Heroes with place 0 are substitutes, in their order. Throws if "HeroBattle" lacks
// one of the heroes.
Value makePlayerBattleData(const std::string& playerId, const std::string& name, const std::vector<HeroInTeam>& team);
