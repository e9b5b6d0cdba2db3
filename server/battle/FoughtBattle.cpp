/*
 * Reads health, fallen heroes and damage out of the summary's statistics, where the side's player
 * id finds both its totals and its units.
 */
#include "server/battle/FoughtBattle.h"

namespace {

// A whole of 0 or less gives 0 rather than a division by zero.
double shareOf(const Value& part, const Value& whole) {
  return whole.asNumber() > 0 ? part.asNumber() / whole.asNumber() : 0;
}

}  // namespace

double FoughtBattle::getHealthLeft(Side side) const {
  const Value& player = summary["statist"]["players"][playerIds[side]];
  return shareOf(player["hpTotal"], player["hpMaxTotal"]);
}

double FoughtBattle::getFullHealth(Side side) const {
  return summary["statist"]["players"][playerIds[side]]["hpMaxTotal"].asNumber();
}

// A hero with 300 of 1200 gets 0.25; one with no health gets 0, which keeps that hero out of a
// team built with these shares.
Value FoughtBattle::getHealthOfHeroes(Side side) const {
  Value health = Value::map();
  for (const auto& [id, unit] : summary["statist"]["units"].entries())
    if (unit["owner"] == playerIds[side]) health.set(unit["heroId"].text(), shareOf(unit["hp"], unit["hpMax"]));
  return health;
}

std::vector<std::string> FoughtBattle::getFallen(Side side) const {
  std::vector<std::string> fallen;
  for (const auto& [id, unit] : summary["statist"]["units"].entries())
    if (unit["owner"] == playerIds[side] && unit["dead"].isOn()) fallen.push_back(unit["heroId"].asText());
  return fallen;
}

int64_t FoughtBattle::getDamageDealt(Side side) const {
  return summary["statist"]["players"][playerIds[side]]["hurtEft"].asInt();
}
