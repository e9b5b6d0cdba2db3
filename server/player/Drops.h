#pragma once

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// What may fall at a place: the table "Drop". Any feature adds rows for any place.
namespace Drops {

// One roll for every row of these places, as a list for `Payout::give`: `roll(player, {pointId, "NORMAL"})`.
Value roll(Record& player, std::initializer_list<std::string_view> places);

// Asked for each place of a roll. All that falls is multiplied by the rates; 1 leaves it as it is.
inline const ServerHook<double(Record& player, std::string_view place)> kRate{"Drops::kRate"};
// Rewards that fall besides, whatever the rate; or nothing.
inline const ServerHook<Value(Record& player, std::string_view place)> kExtra{"Drops::kExtra"};

}  // namespace Drops
