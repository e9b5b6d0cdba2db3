#pragma once

#include <string_view>

#include "foundation/Value.h"

// What somebody asks, from its JSON. Nothing when it isn't any, or when it holds more values than the report of the
// longest battle: only those cost time, so whoever sends junk takes no more of it than an honest player.
Value readQuestion(std::string_view message);
