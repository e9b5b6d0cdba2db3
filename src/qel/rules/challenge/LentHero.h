#pragma once

#include "qel/rules/strength/Strength.h"

namespace LentHero {

// His record with `id` and `combat`: what he is worth by himself, away from his owner.
inline Value describe(const std::string& heroId, Value hero) {
  hero.set("id", heroId);
  const Strength alone(Value::map({{"develop", Value::map({{"heroes", Value::map({{heroId, hero}})}})}}));
  return hero.set("combat", alone.getBestHeroesCombat());
}

}  // namespace LentHero
