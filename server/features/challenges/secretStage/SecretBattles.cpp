/*
 * Builds the battles at the points of the secret stage and keeps one stored list of wins for each
 * point. `make` puts the point's data and the player's team into a battle, and `notePass` later
 * reads the point's id and the team's combat back out of that same battle, so the two must agree
 * on its fields. `getPassRecords` lets townsfolk fight once through these same two functions
 * before it reads the list, which is why their wins look like those of players.
 */
#include "server/features/challenges/secretStage/SecretBattles.h"

#include <algorithm>

#include "foundation/Random.h"
#include "qel/rules/attributes/GameEnvType.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/battle/BattleReports.h"
#include "server/battle/BattleTeams.h"
#include "server/battle/Battles.h"
#include "server/world/Townsfolk.h"

namespace SecretBattles {

namespace {

constexpr size_t kMostPassRecords = 3;

Ref<Record> findPasses(GameServer& server, const Value& pointId) {
  return server.getStore().findOrMake("secretPasses", pointId.asText());
}

// Copies level, star and quality as they are at the time of the win, so that the record doesn't
// change when the hero grows later.
Value describeHeroes(const Record& player, const Value& team) {
  Value icons = Value::map();
  for (const TeamRules::Member& member : TeamRules::getMembers(team)) {
    const Value hero = player["develop"]["heroes"][member.heroId];
    icons.set(
        member.heroId,
        Value::map(
            {{"id", member.heroId}, {"level", hero["level"]}, {"star", hero["star"]}, {"quality", hero["quality"]}}));
  }
  return icons;
}

// Lets ever stronger townsfolk fight at the point, until one of them wins.
void letTownsfolkTry(GameServer& server, const Value& point) {
  Random random = Townsfolk::getRandom(point["Id"].text(), "secretStage");
  // A point of level 75 is tried at 75, 85 and 95. If nobody wins up to level 100, the list is
  // left as it was.
  for (int64_t level = point["Level"].asInt(); level <= 100; level += 10) {
    const Ref<Record> townsman = server.findPlayer(Townsfolk::drawNearLevel(level, 1, random)[0]);
    const Value team = BattleTeams::getMainTeam(*townsman);
    const FoughtBattle fought = Battles::fight(make(*townsman, point, team, 1));
    if (fought.hasWon()) return notePass(*townsman, team, fought);
  }
}

}  // namespace

Value make(const Record& player, const Value& point, const Value& team, int64_t challengeTime) {
  const Value strength = Value::map({{"pointId", point["Id"]},
                                     {"challengeTime", challengeTime},
                                     {"combat", point["Combat"]},
                                     {"attrFactor", point["AttrFactor"]},
                                     {"condition", point["Condition"]}});
  const Value playerData = BattleTeams::build(player, team, {.environment = std::string(GameEnvType::kSecretStage)});
  return Battles::make("SecretStage", Value::map({{"point", strength}, {"playerData", playerData}}));
}

void notePass(const Record& player, const Value& team, const FoughtBattle& fought) {
  GameServer& server = player.getServer();
  const Value& pointId = fought.battle["point"]["pointId"];
  const Ref<Record> record = findPasses(server, pointId);
  const Value before = record->get("passes");
  std::vector<Value> passes(before.items().begin(), before.items().end());
  // The report is kept before it is known whether the win gets a place, since the entry needs its
  // id. The loop below drops the reports of the entries that fall out, which may include this one.
  passes.push_back(Value::map({{"reportId", BattleReports::keep(server, {fought}, {.keepDays = 0})},
                               {"pointId", pointId},
                               {"rid", player.getId()},
                               {"playerName", player["nickname"]},
                               {"combat", fought.battle["playerData"]["combat"]},
                               {"team", team},
                               {"heros", describeHeroes(player, team)}}));
  // The sort is stable and the new win stands last, so at equal combat the older one stays ahead.
  // With A 500, B 700 and C 900 kept, a new win of B at 600 leaves A 500, B 600 and C 900, and the
  // report of B's 700 is dropped.
  std::ranges::stable_sort(passes, {}, [](const Value& pass) { return pass["combat"].asInt(); });
  Value kept = Value::list();
  std::set<std::string> players;
  for (const Value& pass : passes)
    if (kept.size() < kMostPassRecords && players.insert(pass["rid"].asText()).second)
      kept.add(pass);
    else
      BattleReports::drop(server, pass["reportId"].asText());
  record->set("passes", kept);
}

Value getPassRecords(GameServer& server, const Value& point) {
  const Ref<Record> record = findPasses(server, point["Id"]);
  if (!record->get("isTried")) {
    // Set whatever the outcome of the fights, so that townsfolk don't try again at a point where
    // they have all lost.
    record->set("isTried", true);
    letTownsfolkTry(server, point);
  }
  return record->get("passes");
}

}  // namespace SecretBattles
