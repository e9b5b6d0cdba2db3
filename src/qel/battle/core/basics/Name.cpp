#include "qel/battle/core/basics/Name.h"

#include <string>
#include <unordered_map>

#include "foundation/Value.h"

Name Name::of(std::string_view text) {
  static std::unordered_map<uint64_t, std::string> texts;
  Name name;
  if (text.empty()) return name;
  name._hash = hashOf(text);
  name._text = texts.try_emplace(name._hash, text).first->second.c_str();
  return name;
}

Name Name::fromValue(const Value& text) { return of(text.isText() ? text.text() : text.asText()); }
Value Name::toValue() const { return text(); }
