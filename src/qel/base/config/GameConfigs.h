#pragma once

#include <string_view>

#include "foundation/Value.h"

// Switches and settings that may change while the game runs. The package's settings bring some ("gameConfigs"), the
// server's route answer adds others. Each start of the game begins without the old ones.
namespace GameConfigs {

// Returns false if the setting is absent, false, 0, "", "0" or "false", else true.
bool isOn(std::string_view name);
const Value& get(std::string_view name);
void set(std::string_view name, Value value);
void clear();

}  // namespace GameConfigs
