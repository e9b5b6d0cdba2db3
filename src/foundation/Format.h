#pragma once

#include <fmt/core.h>

#include <string>
#include <string_view>

#include "foundation/Value.h"

// Lets patterns take a `Value`. "{}" writes its `asText()`. With a form, as in "{:02}", its number or text is written
// in that form.
template <>
struct fmt::formatter<Value> {
  constexpr const char* parse(format_parse_context& context) {
    const char* end = context.begin();
    while (end != context.end() && *end != '}') ++end;
    form = {context.begin(), end};
    return end;
  }
  appender format(const Value& value, format_context& context) const;

  std::string_view form;
};

// Fractions and enumerators are written like a `Value`, the way people read them: 0.07 * 100 is 7.
template <class T>
using FormatArgument =
    std::conditional_t<std::is_floating_point_v<T> || std::is_enum_v<T> || std::is_base_of_v<Value, T>, Value,
                       const T&>;

// A pattern of {fmt}, checked against its values by the compiler. If the pattern is no literal, pass
// `fmt::runtime(pattern)`.
template <class... Args>
using FormatPattern = fmt::format_string<FormatArgument<Args>...>;

// Fills a pattern with values: `StringFormat("{}/{}", done, all)`, `StringFormat("{:02}:{:02}", minutes, seconds)`,
// `StringFormat("{:.1f}%", rate)`
template <class... Args>
std::string StringFormat(FormatPattern<Args...> pattern, const Args&... args) {
  return fmt::format(pattern, static_cast<FormatArgument<Args>>(args)...);
}
