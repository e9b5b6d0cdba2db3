#pragma once

#include <cctype>
#include <optional>
#include <string>

#include "qel/rules/attributes/HeroAttributeType.h"

// Returns the rate that a key of a "RestrainAttr" cell stands for, such as "HURTRATE" for "co_hurtrate". Returns
// std::nullopt for other keys.
inline std::optional<std::string> findRestrainedRate(std::string_view key) {
  constexpr std::string_view kPrefix = "co_";
  if (!key.starts_with(kPrefix)) return {};
  std::string rate(key.substr(kPrefix.size()));
  for (char& letter : rate) letter = static_cast<char>(std::toupper(letter));
  // Each rate that a restraint may name also exists against the hero type "DPS".
  if (AttrKinds::find("DPS" + rate) == AttrKinds::kNone) return {};
  return rate;
}
