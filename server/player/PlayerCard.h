#pragma once

#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// What any player may see of another one.
namespace PlayerCard {

// Runs when a card is shown, and may add to it, as in `card.edit("rankInfo").set("ARENA", rank)`. `call` is the request
// of the player who looks at the card, with its `showType`.
inline const ServerHook<void(Call& call, Record& shown, Value& card)> kFields{"PlayerCard::kFields"};

// Returns a hero in the form that the game's `ShownHero` reads.
Value describeHero(std::string_view heroId, const Value& hero);
// Returns the heroes of one of the player's teams, as hero id to what `describeHero` returns.
Value describeHeroes(const Record& player, const Value& team);

}  // namespace PlayerCard
