/*
 * Gives heroes additional skill effects in battle while a HEROBUFF event runs. For each grant,
 * grantHeroBuffs goes through the event rows and keeps those that isHeroBuffOn accepts for the
 * environment and the present time. Heroes with a matching tag then get the row's skills. Nothing
 * is kept between calls, so a buff ends with its run.
 */
#include <algorithm>

#include "qel/rules/heroes/HeroTags.h"
#include "qel/rules/strength/Grants.h"
#include "server/battle/BattleBuffs.h"
#include "server/core/GameServer.h"
#include "server/features/events/activity/Activities.h"
#include "server/world/Calendar.h"

namespace {

// Asks the calendar and not the player's events, since the buff counts for townsfolk too.
bool isHeroBuffOn(const GameServer& server, const Value& row, std::string_view environment) {
  if (std::ranges::count(row["ActivityConfig"]["effectRange"].items(), environment, &Value::text) == 0) return false;
  const CalendarPhase phase = Calendar::now(server, row["Calendar"].text());
  // The start belongs to the run and the end doesn't.
  return phase.runStart <= server.now() && server.now() < phase.runEnd;
}

void grantHeroBuffs(const GameServer& server, std::string_view environment, const Grants& grants) {
  for (const Value& row : Activities::getRowsOfType("HEROBUFF").items()) {
    if (!isHeroBuffOn(server, row, environment)) continue;
    const Value& config = row["ActivityConfig"];
    // Rows are handled one by one, so a hero who matches two running events gets the skills of
    // both.
    for (const HeroStrength& hero : grants.getHeroes())
      if (hasAnyHeroTag(hero.getId(), config["heroTags"]))
        for (const Value& skill : config["buffShow"].items()) grants.to(hero).addSkillEffects(skill.text());
  }
}

}  // namespace

extern const Operations kHeroBuffOperations = Operations().on(BattleBuffs::kGrant, grantHeroBuffs);
