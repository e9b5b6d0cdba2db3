#pragma once

#include <string>
#include <vector>

#include "qel/rules/effects/Effects.h"

// "Attack +120, Health +800", and whom and where it helps unless that is the hero himself, everywhere. They share their
// target and environment.
std::string listAttributes(const std::vector<AttrEffect>& effects);
