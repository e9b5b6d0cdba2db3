#pragma once

#include <string>

#include "foundation/Value.h"

// The effects that were rolled for a piece's magic. An entry is {`attrEffect`: {`id`}, `attrEffectValue`} or
// {`specialEffect`: {`id`, `effectType`}, `specialEffectValue`}; the id is one of "EnchantAttr".
namespace MagicEffects {

// Returns the list of entries for the server's list or map. Effects of neither kind are left out.
Value fromServer(const Value& effects);
// True for the effect that gives the attribute "First hand". Its values are kept in thousandths.
bool isBasePower(std::string_view effectId);

struct Shown {
  std::string name;
  // Such as "+7%" or "+2.5".
  std::string value;
  bool isRare = false;
  // Where the roll lies between the least and the greatest possible value, from 0 to 100.
  double percent = 0;
};
Shown describe(const Value& entry);
// Returns all entries in one line: "Attack +20  Crit rate +1%".
std::string describeAll(const Value& entries);

}  // namespace MagicEffects
