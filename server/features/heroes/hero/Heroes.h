#pragma once

#include "qel/rules/heroes/HeroGrowth.h"
#include "qel/rules/strength/HeroStrength.h"
#include "server/core/Call.h"

// The player's heroes: "develop.heroes", by id. How strong they are says `Strength(player.getData())`.
namespace Heroes {

bool owns(const Record& player, std::string_view heroId);
// He joins at the first level. Refuses the call when he is there already.
void give(Record& player, std::string_view heroId);
// For shares and tests: the hero, new or not, as far as somebody of that level has brought him as a rule.
void raiseTo(Record& player, std::string_view heroId, int level, int moreStars = 0);

// The call's `heroId`; refuses one that the player doesn't own.
std::string requireOwned(Call& call);
// Refuses a step that isn't allowed, and takes its price.
void pay(Record& player, const Raise& raise);
// For an answer: his record, with all that follows from the change.
Value describe(Record& player, std::string_view heroId);

// Answers with `heroesRank`: each hero's place among the player's, the strongest first.
Value rank(Call& call);
// Brings up to date what follows from the heroes' data: skill locks and relation states. It runs by itself when
// "develop" changes; a feature whose own key bears on them joins `Players::kChanged` with it.
void renew(Record& player);

}  // namespace Heroes
