#pragma once

#include "qel/rules/strength/Strength.h"

namespace LentHero {

// Returns the record of a lent hero with the hero's `id` and `combat` added. The combat is what the hero is worth
// alone, without what the owner's other heroes and things add.
inline Value describe(const std::string& heroId, Value hero) {
  hero.set("id", heroId);
  const Strength alone(Value::map({{"develop", Value::map({{"heroes", Value::map({{heroId, hero}})}})}}));
  return hero.set("combat", alone.getBestHeroesCombat());
}

}  // namespace LentHero
