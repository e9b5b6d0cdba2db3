#include "server/features/clubs/clubWar/WarVisit.h"

#include "qel/rules/club/ClubWarRules.h"
#include "qel/rules/heroes/TeamRules.h"
#include "server/core/Call.h"
#include "server/core/GameServer.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/pairs/ClubPairs.h"
#include "server/features/clubs/clubWar/WarNews.h"
#include "server/features/clubs/clubWar/WarTownsfolk.h"
#include "server/player/Players.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"

namespace {

Ref<Record> openWarPair(Call& call, const CalendarPhase& phase) {
  const Ref<Record> club = Clubs::require(call.player);
  return phase.name == "war" ? ClubPairs(call.server, "ClubWar", phase).open(*club) : Ref<Record>();
}

ClubWar requireWar(Call& call) {
  const CalendarPhase phase = Calendar::now(call.server, "ClubWar");
  const Ref<Record> pair = openWarPair(call, phase);
  call.require(!pair.empty(), GS_WRONG_TIME);
  const Value last = call.player["playerClub"]["war"];
  call.require(last["run"] != phase.run || last["clubId"] == Players::getClubId(call.player),
               ClubWarRules::kFoughtForAnother);
  return ClubWar(pair, phase);
}

}  // namespace

WarVisit::WarVisit(Call& call)
    : war(requireWar(call)), _player(call.player), _before(war.getFighters()), own(takePlace()) {}

int64_t WarVisit::findWaitingTime(Call& call) {
  const CalendarPhase phase = Calendar::now(call.server, "ClubWar");
  return openWarPair(call, phase) ? 0 : phase.nextRunStart;
}

WarFighter& WarVisit::takePlace() {
  WarTownsfolk::catchUp(war, war.getServer().now());
  WarFighter* fighter = war.findFighter(_player.getId());
  if (!fighter) {
    fighter = &war.enlist({.rid = _player.getId()});
    if (const Value team = _player["teamBook"][TeamType::kClubWar]; !TeamRules::getMembers(team).empty())
      war.setTeam(*fighter, team);
  }
  fighter->side = war.getSideOf(Players::getClubId(_player));
  WarTownsfolk::faceWithEqual(war, *fighter);
  return *fighter;
}

void WarVisit::spendActions(int64_t points) {
  Parameters::require(own.isAlive(), ClubWarRules::kFallen);
  Parameters::require(!war.getTeam(own).empty(), ClubWarRules::kNoTeam);
  Count(_player, "ClubWarAction").use(points, ClubWarRules::kTooFewActions);
  own.hasActed = true;
  _player.update("playerClub.war", Value::map({{"run", war.getPhase().run}, {"clubId", Players::getClubId(_player)}}));
}

Value WarVisit::finish() {
  Count(_player, "ClubWarAction").renew();
  war.save();
  WarNews::tellFates(war, _before);
  return WarNews::describe(war, own);
}
