#include <algorithm>

#include "foundation/Format.h"
#include "qel/rules/RankBands.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/contests/clubArena/ClubArenaChest.h"
#include "server/features/contests/clubArena/ClubArenaLadder.h"
#include "server/features/contests/clubArena/ClubArenaTeams.h"
#include "server/features/contests/clubArena/ClubArenaVisit.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/player/Shares.h"
#include "server/world/Townsfolk.h"

namespace {

void mailByBand(GameServer& server, const std::string& rid, const Value& bands, int64_t rank, const char* mailId,
                int64_t run) {
  if (const Value band = RankBands::find(bands, rank))
    Mail::send(server, rid,
               {.configId = mailId,
                .customData = Value::map({{"rank", rank}}),
                .rewards = band["Reward"],
                .key = StringFormat("{}/{}", mailId, run)});
}

void payBestThemeRanks(GameServer& server, ClubArenaLadder& ladder, int64_t day) {
  for (const std::string& rid : ladder.findPeople()) {
    std::vector<int64_t> ranks = ladder.getRanks(rid);
    std::erase(ranks, 0);
    mailByBand(server, rid, ladder.getConfig()["DailyRankReward"], std::ranges::min(ranks), "ClubArenaDaily", day);
  }
}

// Pays the people who are in a club at the season's end. The ranks within the club pay only members with a score.
void payClubArenaSeason(GameServer& server, ClubArenaLadder& ladder) {
  const Value& season = ladder.getConfig();
  const int64_t run = ladder.getSeason().run;
  for (const Board::Row& club : ladder.openClubs().getRows(1, INT32_MAX))
    for (const Board::Row& member : ladder.rankMembers(club.id)) {
      mailByBand(server, member.id, season["SeasonRankReward"], club.place, "ClubArenaClub", run);
      if (member.score > 0)
        mailByBand(server, member.id, season["SeasonPlayerRankReward"], member.place, "ClubArenaMember", run);
    }
}

void settleClubArenaDay(GameServer& server, const CalendarPhase& ended) {
  if (!ended.isLast()) return;
  std::optional<ClubArenaLadder> ladder = ClubArenaLadder::findPlayed(server, ended.start);
  if (!ladder) return;
  payBestThemeRanks(server, *ladder, ended.run);
  if (ClubArenaLadder::getState(ended.start) != ClubArenaSeasonType::kEnded) return ladder->stirTownsfolk();
  payClubArenaSeason(server, *ladder);
  ladder->clear();
}

// A member's score counts for the club in which the member is now.
void recountClubArenaScore(Record&, Record& club) {
  if (auto ladder = ClubArenaLadder::findPlayed(club.getServer(), club.getServer().now()))
    ladder->recountClub(club.getId());
}

void dropClubArenaScore(Record& club) {
  if (auto ladder = ClubArenaLadder::findPlayed(club.getServer(), club.getServer().now()))
    ladder->openClubs().remove(club.getId());
}

void tellClubArenaAtLogin(Call& call, Value& extra) {
  Value standing = ClubArenaChest::describe(call.player);
  standing.set("season", ClubArenaLadder::describeSeason(call.server));
  const Ref<Record> notes = call.server.getStore().find("clubArenaNotes", call.player.getId());
  extra.set("clubArena", standing.set("hasNewReport", notes && (*notes)["hasNewReport"].isOn()));
}

void prepareClubArenaVeteran(Record& veteran) {
  constexpr int64_t kUsualScore = 800;
  Payout::give(veteran, Payout::one("IM_ClubArenaTicket", 2));
  ClubArenaChest::fill(veteran,
                       ClubArenaRules::getTimeReward(ClubArenaLadder::getConfig(veteran.getServer()), kUsualScore));
  ClubArenaLadder::getNotes(veteran)->set("isVeteran", true);
}

// Once all townsfolk are there, makes the veteran's ranks before the first visit, which then needn't wait for those
// fights.
void rankClubArenaVeteranAhead(GameServer& server) {
  if (!Townsfolk::haveMovedIn(server)) return;
  for (const std::string& rid : server.getOnlinePlayers()) {
    const Ref<Record> player = server.findPlayer(rid);
    if (!(*ClubArenaLadder::getNotes(*player))["isVeteran"].isOn()) continue;
    const Value noParams;
    Call call(server, *player, noParams);
    const ClubArenaVisit visit(call);
  }
}

void measureArrivedTeams(Record& townsman) { ClubArenaTeams::measureTownsman(townsman.getServer(), townsman.getId()); }

void beginFirstClubArenaSeason(GameServer& server) { const ClubArenaLadder ladder(server); }

}  // namespace

extern const Operations kClubArenaSeasonOperations =
    Operations()
        .on(Townsfolk::kArrived, measureArrivedTeams)
        .on(Townsfolk::kMovedIn, beginFirstClubArenaSeason)
        .onTick(rankClubArenaVeteranAhead)
        .onLogin(tellClubArenaAtLogin)
        .on(Calendar::kPhaseEnd, "ClubArenaDay", settleClubArenaDay)
        .on(Clubs::kJoined, recountClubArenaScore)
        .on(Clubs::kLeft, recountClubArenaScore)
        .on(Clubs::kDissolved, dropClubArenaScore)
        .on(Shares::kVeteran, "clubArena", Shares::kModes, prepareClubArenaVeteran);
