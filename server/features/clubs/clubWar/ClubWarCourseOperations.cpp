/*
 * Settles wars and removes members who leave. At the end of a phase the calendar calls
 * endWarPhase, which either announces the opening to online club members or goes through the pairs
 * of clubs: the townsfolk play their moves up to the end, fighters and the ranking board are paid,
 * and the board is emptied. A member who leaves a club passes through giveUpWarSeat, which frees
 * their seat.
 */
#include "qel/rules/club/ClubWarRules.h"
#include "server/core/GameServer.h"
#include "server/core/Operations.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/clubs/club/pairs/ClubPairs.h"
#include "server/features/clubs/clubWar/WarNews.h"
#include "server/features/clubs/clubWar/WarTownsfolk.h"
#include "server/player/Inventory.h"
#include "server/player/Shares.h"
#include "server/world/Calendar.h"

// What happens in a war without a request: its beginning, its end, its rewards, and members who leave.
namespace {

// Pays all who have fought or taken a seat. Both sides win a draw.
void payWar(ClubWar& war) {
  const Value& config = ClubWarRules::getConfig();
  for (const WarFighter& fighter : war.getFighters()) {
    if (!fighter.hasActed) continue;
    const std::string_view rival = ClubWarRules::getRival(fighter.side);
    // Asking for the rival's lead, not for the own one, makes everything but a clear defeat count
    // as won.
    const bool hasLost = war.getLeader() == rival;
    Mail::send(war.getServer(), fighter.rid,
               {.configId = hasLost ? "ClubWarLost" : "ClubWarWon",
                .customData = Value::map({{"rival", war.getClub(rival)["name"]},
                                          {"own", war.getPoints(fighter.side)},
                                          {"theirs", war.getPoints(rival)}}),
                .rewards = config[hasLost ? "LoseReward" : "WinReward"]});
  }
  war.getBoard().pay(config["HurtRankReward"], {.configId = "ClubWarRank"});
}

void endWarPhase(GameServer& server, const CalendarPhase& ended) {
  if (ended.name != "war") {
    for (const std::string& rid : server.getOnlinePlayers())
      if (!Clubs::findClubIdOf(server, rid).empty()) server.push(rid, ClubWarRules::kOpened);
    return;
  }
  for (const Ref<Record>& pair : ClubPairs(server, "ClubWar", ended).getAll()) {
    ClubWar war(pair, ended);
    // A war in which nobody has acted pays nothing, but its board is cleared like the others.
    if (std::ranges::any_of(war.getFighters(), &WarFighter::hasActed)) {
      // The last moves can still change points and ranks, so they must be played before payWar
      // reads them.
      WarTownsfolk::catchUp(war, ended.end);
      payWar(war);
    }
    war.getBoard().clear();
  }
}

void giveUpWarSeat(Record& player, Record& club) {
  GameServer& server = player.getServer();
  WarNews::stopWatching(server, player.getId());
  const CalendarPhase phase = Calendar::now(server, "ClubWar");
  const Ref<Record> pair = ClubPairs(server, "ClubWar", phase).find(club.getId());
  if (!pair || phase.name != "war") return;
  ClubWar war(pair, phase);
  WarTownsfolk::catchUp(war, server.now());
  // The fighter is looked up after catchUp, which may enlist townsfolk or let this fighter fall;
  // an earlier pointer could dangle.
  if (WarFighter* fighter = war.findFighter(player.getId()); fighter && !fighter->fortId.empty()) {
    war.station(*fighter, "");
    WarNews::tellMap(war, ClubWarRules::kSeatChanged);
  }
  // Saved even if no seat was given up, because catchUp has moved the war on.
  war.save();
}

void giveVeteranDrinks(Record& veteran) { Inventory::give(veteran, ClubWarRules::getConfig()["DrinkCost"].text(), 5); }

}  // namespace

extern const Operations kClubWarCourseOperations =
    Operations()
        .onTick(WarNews::entertainWatchers)
        .on(Calendar::kPhaseEnd, "ClubWar", endWarPhase)
        .on(Clubs::kLeft, giveUpWarSeat)
        .on(Shares::kVeteran, "clubWar", Shares::kModes, giveVeteranDrinks);
