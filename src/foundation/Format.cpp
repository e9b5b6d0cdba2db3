#include "foundation/Format.h"

#include <algorithm>

// Formats into a string, which is then copied. Formatting straight into `context` would need functions whose names
// differ between compilers, and the {fmt} library has only those of the compiler that built it.
fmt::appender fmt::formatter<Value>::format(const Value& value, format_context& context) const {
  const auto write = [&](const std::string& text) { return std::ranges::copy(text, context.out()).out; };
  if (form.empty()) return write(value.asText());
  const std::string pattern = "{:" + std::string(form) + "}";
  const auto writeFormed = [&](const auto& held) { return write(fmt::vformat(pattern, fmt::make_format_args(held))); };
  const bool isFraction = form.ends_with('f') || (value.getKind() == Value::Kind::kReal && !form.ends_with('d'));
  if (isFraction) return writeFormed(value.asNumber());
  return value.isNumber() || form.ends_with('d') ? writeFormed(value.asInt()) : writeFormed(value.asText());
}
