#pragma once

#include <string>
#include <vector>

#include "qel/rules/effects/Effects.h"

// Returns the effects in words, such as "Attack +120, Health +800". If they reach others than the hero, or count in one
// kind of battle only, the text says so. All effects must have the same target and environment.
std::string listAttributes(const std::vector<AttrEffect>& effects);
