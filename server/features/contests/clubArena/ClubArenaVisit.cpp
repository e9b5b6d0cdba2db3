#include "server/features/contests/clubArena/ClubArenaVisit.h"

#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/heroes/TeamRules.h"
#include "qel/rules/strength/Strength.h"
#include "server/features/contests/clubArena/ClubArenaFights.h"
#include "server/features/contests/clubArena/ClubArenaTeams.h"
#include "server/player/Conditions.h"

namespace {

GameServer& requireClubArenaOpened(Call& call) {
  call.require(Conditions::isUnlocked(call.player, "ClubArena"), ClubArenaRules::kLocked);
  return call.server;
}

// Returns a rank somewhat below the one that the veteran's team deserves, so that there are places to win.
int64_t findVeteransRank(Board& board, int64_t combat) {
  for (const Board::Row& row : board.getRows(1, board.getTotal()))
    if (row.extra["combat"].asInt() < combat) return std::min(board.getTotal(), row.place * 3 / 2 + 6);
  return board.getTotal();
}

// Gives the veteran ranks in two themes and five reports. This waits for the first `ClubArenaVisit`, since it needs all
// townsfolk.
void rankVeteranInThemes(ClubArenaLadder& ladder, Record& veteran) {
  GameServer& server = veteran.getServer();
  const std::vector<std::string> themes = ladder.getThemes();
  for (size_t i = 0; i < 2; ++i) {
    const Value team = TeamRecord::withoutSubstitutes(ClubArenaTeams::pickStrongest(veteran, themes[i]));
    const int64_t combat = ClubArenaTeams::save(veteran, themes[i], team)["combat"].asInt();
    Board& board = ladder.open(themes[i]);
    const int64_t rank = findVeteransRank(board, combat);
    const auto findHolder = [&](int64_t place) { return server.findPlayer(board.findAt(place).value().id); };
    ladder.exchange(themes[i], veteran, *findHolder(rank));
    ClubArenaFights::stage(ladder, themes[i], veteran, *findHolder(1));
    ClubArenaFights::stage(ladder, themes[i], *findHolder(rank + 1), veteran);
    if (i == 0) ClubArenaFights::stage(ladder, themes[i], veteran, *findHolder(rank + 1));
  }
  ClubArenaLadder::getNotes(veteran)->set("hasNewReport", true);
}

}  // namespace

ClubArenaVisit::ClubArenaVisit(Call& ownCall) : call(ownCall), ladder(requireClubArenaOpened(ownCall)) {
  const Ref<Record> notes = ClubArenaLadder::getNotes(call.player);
  if ((*notes)["run"] == ladder.getSeason().run) return;
  notes->set("run", ladder.getSeason().run);
  notes->set("rivals", Value::map());
  ClubArenaTeams::dropPastThemes(call.player);
  if (!(*notes)["isVeteran"].isOn()) return;
  notes->erase("isVeteran");
  rankVeteranInThemes(ladder, call.player);
}

std::string ClubArenaVisit::requireTheme() { return ladder.open(call.text("arenaType")).getSubId(); }

std::string ClubArenaVisit::requireOpenTheme() {
  const ClubArenaSeasonType state = ClubArenaLadder::getState(call.server.now());
  call.require(state != ClubArenaSeasonType::kSleep, ClubArenaRules::kAsleep);
  call.require(state != ClubArenaSeasonType::kEnded, ClubArenaRules::kSeasonOver);
  return requireTheme();
}
