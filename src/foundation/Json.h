#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// Returns `Value()` if the text isn't valid JSON or nests deeper than 200 levels.
Value parseJson(std::string_view text);
// Like `parseJson(text)`, but also says what is wrong and where, such as "line 3: expected ','". `problem` may be null.
Value parseJson(std::string_view text, std::string* problem);
// Objects and functions are written as null.
std::string writeJson(const Value& value);
