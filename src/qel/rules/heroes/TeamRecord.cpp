/*
 * Converts between a team's data map and a TeamRecord. A lone wave's map is read as a list of one,
 * and a `sub` that is absent stays absent on the way back.
 */
#include "qel/rules/heroes/TeamRecord.h"

TeamRecord TeamRecord::fromValue(const Value& team) {
  const Value &waves = team["waves"], &seats = team["sub"];
  const std::span<const Value> list = waves.isMap() ? std::span(&waves, 1) : waves.items();
  return {std::vector<Value>(list.begin(), list.end()), seats.isMap() || !seats ? seats : Value::map()};
}

Value TeamRecord::toValue() const {
  Value list = Value::list();
  for (const Value& wave : waves) list.add(wave);
  Value team = Value::map({{"waves", list}});
  return seats ? team.set("sub", seats) : team;
}

Value TeamRecord::toSingleWaveValue() const { return toValue().set("waves", getWave(0)); }
