#include "server/player/PlayerCard.h"

#include "qel/rules/heroes/TeamRules.h"

Value PlayerCard::describeHeroes(const Record& player, const Value& team) {
  const Value all = player["develop"]["heroes"];
  Value heroes = Value::map();
  for (const TeamRules::Member& member : TeamRules::getMembers(team)) {
    const Value& hero = all[member.heroId];
    heroes.set(member.heroId, Value::list({member.heroId, hero["level"].asInt(1), hero["star"].asInt(1),
                                           hero["quality"].asInt(10), 1, Value::map()}));
  }
  return heroes;
}
