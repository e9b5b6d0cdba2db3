#pragma once

#include <string_view>

#include "foundation/Value.h"

// Switches and settings that may change while the game runs: the route query brings some, features set
// others.
namespace GameConfigs {

// Absent, false, 0, "", "0" and "false" are off, all else is on.
bool isOn(std::string_view name);
const Value& get(std::string_view name);
void set(std::string_view name, Value value);
// For a restart of the game.
void clear();

}  // namespace GameConfigs
