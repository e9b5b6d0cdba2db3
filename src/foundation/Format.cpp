#include "foundation/Format.h"

std::string formatValues(std::string_view text, std::initializer_list<Value> values) {
  std::string result;
  result.reserve(text.size() + 16 * values.size());
  for (const Value& value : values) {
    size_t place = text.find("{}");
    if (place == std::string_view::npos) break;
    result += text.substr(0, place);
    result += value.asText();
    text.remove_prefix(place + 2);
  }
  result += text;
  return result;
}
