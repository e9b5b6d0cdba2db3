#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// What a win or a map's star box may bring, from the table "Drop". A place is a stage point, a stage type, or a map for
// its star boxes. Any feature can add rows for any place.
namespace Drops {

// Rolls once for every row of these places, as in `roll(player, {pointId, "NORMAL"})`. Returns a list of rewards for
// `Payout::give`.
Value roll(Record& player, std::initializer_list<std::string_view> places);

// Runs for each place of a roll and returns a rate. All that falls is multiplied by the rates of all places.
inline const ServerHook<double(Record& player, std::string_view place)> kRate{"Drops::kRate"};
// Runs for each place of a roll and returns further rewards, which the rates don't change, or `Value()`.
inline const ServerHook<Value(Record& player, std::string_view place)> kExtra{"Drops::kExtra"};

}  // namespace Drops
