/*
 * Turns heroes from the player's record into rows for display, where the page is fixed at 1 and
 * the souls are left empty whatever the record holds.
 */
#include "server/player/PlayerCard.h"

#include "qel/rules/heroes/ShownHero.h"
#include "qel/rules/heroes/TeamRules.h"

Value PlayerCard::describeHero(std::string_view heroId, const Value& hero) {
  // What the record lacks is shown as level 1, star 1 or quality 10.
  return ShownHero{.id = std::string(heroId),
                   .level = hero["level"].asInt32(1),
                   .star = hero["star"].asInt32(1),
                   .quality = hero["quality"].asInt32(10),
                   .page = 1,
                   .souls = Value::map()}
      .toRow();
}

Value PlayerCard::describeHeroes(const Record& player, const Value& team) {
  const Value all = player["develop"]["heroes"];
  Value heroes = Value::map();
  for (const TeamRules::Member& member : TeamRules::getMembers(team))
    heroes.set(member.heroId, describeHero(member.heroId, all[member.heroId]));
  return heroes;
}
