/*
 * Puts together what a game shows of the team battle, from the player's own run and from the
 * team's shared record. Each member's state is described from that member's own data, so a push is
 * built separately for each receiver.
 */
#include "server/features/challenges/teamBattle/CoopAnswers.h"

#include "database/DataReader.h"
#include "qel/rules/challenge/TeamBattleRules.h"
#include "server/core/GameServer.h"
#include "server/features/challenges/teamBattle/CoopTeams.h"

Value CoopAnswers::getRivals(const Record& player) {
  constexpr size_t kOffered = 3;
  Value rivals = Value::list();
  for (const auto& [id, rival] : DataReader::getDataTable("TeamBattleLibrary").entries()) {
    // The table must be sorted by rising level. With rivals of levels 10 to 50 in steps of 10, a
    // player of level 42 collects 10 to 40 and keeps 20, 30 and 40 after the trimming below. A
    // player of level 5 still gets the first three.
    if (rivals.size() >= kOffered && rival["Level"].asInt() > player["level"].asInt()) break;
    rivals.add(id);
  }
  while (rivals.size() > kOffered) rivals.eraseAt(0);
  return rivals;
}

Value CoopAnswers::describe(const Record& player) {
  const Value run = player["teamBattle"];
  Value answer = Value::map({{"rivals", getRivals(player)},
                             {"battle", run["battle"]},
                             {"tBPTeamInfo", Value::map({{"passStages", run["passStages"].asInt()},
                                                         {"chooseFinishReward", run["teamBox"].asInt()}})}});
  if (const Ref<Record> team = CoopTeams::of(player)) answer.set("teamInfo", team->getData());
  return answer;
}

Value CoopAnswers::tellTeam(const Record& team, const Record& player) {
  GameServer& server = player.getServer();
  const Value members = team["players"];
  for (const auto& [rid, member] : members.entries())
    if (rid != player.getId() && !member["isLent"].isOn())
      server.pushState(rid, TeamBattleRules::kTeamChangePush, describe(*server.findPlayer(rid)), PushKind::kLatest);
  return describe(player);
}
