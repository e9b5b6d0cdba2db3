#pragma once

#include <cctype>
#include <optional>
#include <string>

#include "qel/rules/attributes/HeroAttributeType.h"

// The rate that a key of a "RestrainAttr" cell stands for: "co_hurtrate" gives "HURTRATE". Other keys give nothing.
inline std::optional<std::string> findRestrainedRate(std::string_view key) {
  constexpr std::string_view kPrefix = "co_";
  if (!key.starts_with(kPrefix)) return {};
  std::string rate(key.substr(kPrefix.size()));
  for (char& letter : rate) letter = static_cast<char>(std::toupper(letter));
  // The hero types have every rate that a restraint may name.
  if (AttrKinds::find("DPS" + rate) == AttrKinds::kNone) return {};
  return rate;
}
