#pragma once

#include <initializer_list>
#include <string>
#include <string_view>

#include "foundation/Value.h"

// Each "{}" of the template replaced by the next value; placeholders without a value stay.
std::string formatValues(std::string_view text, std::initializer_list<Value> values);

template <class... Args>
std::string StringFormat(std::string_view text, const Args&... args) {
  return formatValues(text, {Value(args)...});
}
