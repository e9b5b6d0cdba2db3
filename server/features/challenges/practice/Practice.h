#pragma once

#include "server/core/Record.h"

namespace Practice {

// Its sub id is the point.
inline constexpr int kBoard = 120;

// Nothing for a point that isn't open to him.
Value getState(const Record& player, const Value& pointId);
void setField(Record& player, const Value& point, std::string_view field, const Value& value);
void openPoints(Record& player);
// Stars once won stay.
void notePass(Record& player, const Value& point, const Value& starIds);

}  // namespace Practice
