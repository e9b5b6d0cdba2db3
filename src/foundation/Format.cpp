#include "foundation/Format.h"

fmt::appender fmt::formatter<Value>::format(const Value& value, format_context& context) const {
  if (form.empty()) return fmt::format_to(context.out(), "{}", value.asText());
  const std::string pattern = "{:" + std::string(form) + "}";
  const auto write = [&](const auto& held) { return fmt::format_to(context.out(), fmt::runtime(pattern), held); };
  const bool isFraction = form.ends_with('f') || (value.getKind() == Value::Kind::kReal && !form.ends_with('d'));
  if (isFraction) return write(value.asNumber());
  return value.isNumber() || form.ends_with('d') ? write(value.asInt()) : write(value.asText());
}
