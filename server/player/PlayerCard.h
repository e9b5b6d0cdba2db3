#pragma once

#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// What any player may see of another one.
namespace PlayerCard {

// Runs when a card is shown, and may add to it, as in `card.edit("rankInfo").set("ARENA", rank)`. `call` is the request
// of the player who looks at the card, with its `showType`.
inline const ServerHook<void(Call& call, Record& shown, Value& card)> kFields{"PlayerCard::kFields"};

// Returns the hero as a row of `ShownHero`.
Value describeHero(std::string_view heroId, const Value& hero);
// Returns such rows for the heroes of one of the player's teams, by id.
Value describeHeroes(const Record& player, const Value& team);

}  // namespace PlayerCard
