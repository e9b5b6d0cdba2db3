/*
 * Converts the ladder's season, match result and own standing between Value maps and typed
 * records, using the same keys in both directions.
 */
#include "qel/rules/ladder/LadderRecords.h"

LadderSeasonRecord LadderSeasonRecord::fromValue(const Value& season) {
  // A weekday that isn't set becomes std::nullopt, and toValue then leaves the key out, so a
  // closed day survives the round trip.
  return {.id = season["id"].asInt32(),
          .configId = season["configId"].asText(),
          .startDate = season["startDate"].asText(),
          .endDate = season["endDate"].asText(),
          .state = static_cast<LadderSeasonState>(season["state"].asInt32()),
          .openWeekDay = season["openWeekDay"].isOn() ? std::optional(season["openWeekDay"].asInt32()) : std::nullopt};
}

Value LadderSeasonRecord::toValue() const {
  Value season = Value::map(
      {{"id", id}, {"configId", configId}, {"startDate", startDate}, {"endDate", endDate}, {"state", state}});
  return openWeekDay ? season.set("openWeekDay", *openWeekDay) : season;
}

LadderResultRecord LadderResultRecord::fromValue(const Value& result) {
  return {result["isWin"].isOn(), result["scoreChange"].asInt(), result["rewards"], result["rival"]};
}

Value LadderResultRecord::toValue() const {
  return Value::map({{"isWin", hasWon}, {"scoreChange", scoreChange}, {"rewards", rewards}, {"rival", rival}});
}

LadderOwnRecord LadderOwnRecord::fromValue(const Value& info) {
  // The standing is read from the same flat map that holds the rank and the hero.
  return {.standing = LadderStanding::fromValue(info),
          .rank = info["rank"].asInt(-1),
          .mostUsedHeroId = info["mostUsedHero"].asText()};
}

Value LadderOwnRecord::toValue() const {
  // Adds to the standing's own map instead of nesting it, because fromValue expects all keys on
  // one level.
  return standing.toValue().set("rank", rank).set("mostUsedHero", mostUsedHeroId);
}
