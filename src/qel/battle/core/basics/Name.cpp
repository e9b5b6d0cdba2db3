#include "qel/battle/core/basics/Name.h"

#include <string>
#include <unordered_map>

#include "foundation/Value.h"
#include "qel/battle/core/basics/BorrowedNames.h"

Name Name::of(std::string_view text) {
  static std::unordered_map<uint64_t, std::string> texts;
  Name name;
  if (text.empty()) return name;
  name._hash = hashOf(text);
  if (const auto known = texts.find(name._hash); known != texts.end())
    name._text = known->second.c_str();
  else if (BorrowedNames::count > 0)
    name._text = text.data();
  else
    name._text = texts.emplace(name._hash, text).first->second.c_str();
  return name;
}

Name Name::fromValue(const Value& text) {
  if (text.isText()) return of(text.text());
  // The text of a number is made here and gone after this call, so a name can't borrow it.
  return BorrowedNames::count > 0 ? Name() : of(text.asText());
}
Value Name::toValue() const { return text(); }
