#pragma once

#include "server/core/Call.h"
#include "server/core/ServerHook.h"

// What anybody may see of a player.
namespace PlayerCard {

// Adds to the card: `card.edit("rankInfo").set("ARENA", rank)`. The call is the onlooker's, with its `showType`.
inline const ServerHook<void(Call& call, Record& shown, Value& card)> kFields{"PlayerCard::kFields"};

// The row of a `ShownHero`.
Value describeHero(std::string_view heroId, const Value& hero);
// So the heroes of one of his teams, by id.
Value describeHeroes(const Record& player, const Value& team);

}  // namespace PlayerCard
