#pragma once

#include "server/core/Record.h"

namespace Practice {

// The type of the `Board` with the quickest wins at a point. Its sub id is the point's id.
inline constexpr int kBoard = 120;

// Returns what the player has reached at the point, or `Value()` if it isn't open to the player.
Value getState(const Record& player, const Value& pointId);
void setField(Record& player, const Value& point, std::string_view field, const Value& value);
void openPoints(Record& player);
// Marks the point as passed, with these stars. Stars won before are kept.
void notePass(Record& player, const Value& point, const Value& starIds);

}  // namespace Practice
