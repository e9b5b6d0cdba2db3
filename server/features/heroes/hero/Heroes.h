#pragma once

#include "qel/rules/heroes/HeroGrowth.h"
#include "qel/rules/strength/HeroStrength.h"
#include "server/core/Call.h"

// The player's heroes, "develop.heroes" by id. `Strength(player.getData())` tells how strong they are.
namespace Heroes {

bool owns(const Record& player, std::string_view heroId);
// Adds a hero at the first level. Refuses the request if the player has the hero already, or if there is no such hero.
void give(Record& player, std::string_view heroId);
// For `Shares` and tests: gives the player a hero of that level, with the quality and skills that are usual there, and
// with so many stars more than a new hero. If the player has the hero already, it is changed to this.
void raiseTo(Record& player, std::string_view heroId, int level, int moreStars = 0);

// Returns the hero whom the request names in `heroId`. Refuses the request if the player doesn't own the hero.
std::string requireOwned(Call& call);
// Refuses the request if the step isn't allowed, and otherwise charges its price.
void pay(Record& player, const Raise& raise);
// Returns the hero's record for an answer, with all that follows from the request's changes.
Value describe(Record& player, std::string_view heroId);

// Answers with `heroesRank`: the place of each of the player's heroes, the strongest first.
Value rank(Call& call);
// Brings up to date what follows from the heroes' data: skill locks and relation states. It runs by itself when
// "develop" changes. A feature with another key that matters for them adds it to `Players::kChanged`.
void renew(Record& player);

}  // namespace Heroes
