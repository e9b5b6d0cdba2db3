#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// Nothing when the text is no valid JSON (or nests deeper than 200 levels).
Value parseJson(std::string_view text);
// The same, and where it went wrong ("line 3: expected ','").
Value parseJson(std::string_view text, std::string* problem);
// Objects and functions are written as null.
std::string writeJson(const Value& value);
