#include "qel/rules/challenge/PracticeRules.h"

#include "qel/rules/challenge/LentHero.h"
#include "qel/rules/heroes/HeroGrowth.h"
#include "qel/rules/heroes/HeroPrototype.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/heroes/TeamRules.h"

namespace PracticeRules {

Value getInitialTeam(const Value& point) {
  Value wave = Value::map(), seats = Value::map();
  for (size_t i = 0; i < point["Formation"].size(); ++i)
    if (const Value& entry = point["Formation"][i]; entry["type"] == "INIT" || entry["type"] == "FIXED")
      wave.set(std::to_string(i + 1), entry["id"]);
  for (const Value& id : point["SubFixed"].items()) seats.set(std::to_string(seats.size() + 1), id);
  return TeamRecord{{wave}, seats}.toValue();
}

std::set<int> getFixedPositions(const Value& point) {
  std::set<int> positions;
  for (int i = 0; i < std::ssize(point["Formation"].items()); ++i)
    if (point["Formation"][i]["type"] == "FIXED") positions.insert(i + 1);
  return positions;
}

Value getLentHeroes(const Value& point) {
  Value heroes = Value::map();
  const auto lend = [&](const std::string& id) {
    Value hero = HeroGrowth::makeHero(*HeroPrototype::find(id));
    heroes.set(id, LentHero::describe(id, hero.set("level", point["HeroLevel"])));
  };
  for (const TeamRules::Member& member : TeamRules::getMembers(getInitialTeam(point))) lend(member.heroId);
  for (const Value& id : point["CanUseHero"].items()) lend(id.asText());
  return heroes;
}

}  // namespace PracticeRules
