#include "server/features/contests/clubArena/ClubArenaRivals.h"

#include <algorithm>
#include <set>

#include "foundation/Random.h"
#include "server/core/Call.h"
#include "server/features/contests/clubArena/ClubArenaTeams.h"

namespace {

constexpr size_t kRivalCount = 3;

// Returns ranks of somewhat weaker players, as far as there are any. For players without a rank.
std::set<int64_t> drawFirstRivalRanks(Board& board, int64_t combat) {
  constexpr int64_t kPlacesAround = 6;
  const std::vector<Board::Row> rows = board.getRows(1, board.getTotal());
  const int64_t last = std::ssize(rows);
  std::set<int64_t> ranks;
  for (const int percent : {95, 85, 70}) {
    const auto weaker = std::ranges::find_if(
        rows, [&](const Board::Row& row) { return row.extra["combat"].asInt() * 100 <= combat * percent; });
    int64_t rank = std::min(weaker - rows.begin() + 1 + Random::shared().random(0, kPlacesAround), last);
    while (!ranks.insert(rank).second) rank = rank > 1 ? rank - 1 : last;
  }
  return ranks;
}

std::set<int64_t> drawRivalRanks(int64_t own) {
  std::set<int64_t> ranks;
  for (const int percent : {5, 15, 40}) {
    const int64_t distance = own * (percent + Random::shared().random(-3, 3)) / 100;
    int64_t rank = own - std::max<int64_t>(1, distance);
    while (ranks.contains(rank)) --rank;
    if (rank > 0) ranks.insert(rank);
  }
  for (int64_t below = own + 1; ranks.size() < kRivalCount; ++below) ranks.insert(below);
  return ranks;
}

// Returns what was last drawn: {forRank, forCombat, ranks: rid to rank}. `forCombat` is 0 for players with a rank.
Value getOffer(const Record& player, std::string_view theme) {
  return ClubArenaLadder::getNotes(player)->get({"rivals", theme});
}

// Returns the combat by which rivals are drawn for a player without a rank, otherwise 0. It changes when the player's
// teams in other themes take heroes away.
int64_t getFirstCombat(const Record& player, std::string_view theme, int64_t rank) {
  return rank == 0 ? ClubArenaTeams::estimate(player, theme) : 0;
}

bool isOfferStanding(Board& board, const Record& player, std::string_view theme, const Value& offer) {
  const int64_t rank = board.getPlace(player.getId());
  return offer["forRank"] == rank && offer["forCombat"].asInt() == getFirstCombat(player, theme, rank) &&
         std::ranges::all_of(offer["ranks"].entries(),
                             [&](const Value::Entry& rival) { return rival.value == board.getPlace(rival.key); });
}

}  // namespace

void ClubArenaRivals::drawAnew(ClubArenaLadder& ladder, const Record& player, std::string_view theme) {
  Board& board = ladder.open(theme);
  const int64_t own = board.getPlace(player.getId());
  Value ranks = Value::map();
  const int64_t combat = getFirstCombat(player, theme, own);
  for (const int64_t rank : own > 0 ? drawRivalRanks(own) : drawFirstRivalRanks(board, combat))
    ranks.set(board.findAt(rank).value().id, rank);
  ClubArenaLadder::getNotes(player)->set({"rivals", theme},
                                         Value::map({{"forRank", own}, {"forCombat", combat}, {"ranks", ranks}}));
}

Value ClubArenaRivals::describe(ClubArenaLadder& ladder, const Record& player, std::string_view theme) {
  Board& board = ladder.open(theme);
  if (!isOfferStanding(board, player, theme, getOffer(player, theme))) drawAnew(ladder, player, theme);
  const Value offer = getOffer(player, theme);
  Value rivals = Value::list();
  for (const auto& [rid, rank] : offer["ranks"].entries()) {
    const Board::Row row = board.find(rid).value();
    Value rival = ladder.describeRow(row);
    rival.set("heroes", Value::map({{row.extra["leader"].asText(), true}})).set("change", rival["change"].asInt());
    rivals.add(rival.set("vipLevel", rival["vip"]));
  }
  return rivals;
}

Board::Row ClubArenaRivals::require(ClubArenaLadder& ladder, Call& call, std::string_view theme) {
  const std::string rid = call.text("rivalId");
  const int64_t rank = call.integer("rivalRank", 1, 1'000'000);
  const std::optional<Board::Row> row = ladder.open(theme).find(rid);
  const bool isOnOffer = getOffer(call.player, theme)["ranks"][rid] == rank;
  call.require(isOnOffer && row && row->place == rank, ClubArenaRules::kRivalMoved);
  return *row;
}
