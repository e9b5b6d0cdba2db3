#pragma once

#include <string>

#include "foundation/Value.h"

// What was rolled for a piece. An entry is {`attrEffect`: {`id`}, `attrEffectValue`} or
// {`specialEffect`: {`id`, `effectType`}, `specialEffectValue`}; the id is one of "EnchantAttr".
namespace MagicEffects {

// The list of entries for the server's list or map; what is of neither kind is left out.
Value fromServer(const Value& effects);
// Its value is kept in thousandths.
bool isBasePower(std::string_view effectId);

struct Shown {
  std::string name;
  // "+7%", "+2.5"
  std::string value;
  bool isRare = false;
  // Where the roll lies in its range, 0 to 100.
  double percent = 0;
};
Shown describe(const Value& entry);
// All in one line: "Attack +20  Crit rate +1%".
std::string describeAll(const Value& entries);

}  // namespace MagicEffects
