#pragma once

#include <string_view>

#include "foundation/Value.h"

// Switches and settings that may change while the game runs: the package brings some ("gameConfigs"), the
// route query others, and features set their own. Each start of the game begins anew.
namespace GameConfigs {

// Absent, false, 0, "", "0" and "false" are off, all else is on.
bool isOn(std::string_view name);
const Value& get(std::string_view name);
void set(std::string_view name, Value value);
void clear();

}  // namespace GameConfigs
