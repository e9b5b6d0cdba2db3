#include "server/features/contests/clubArena/ClubArenaRivals.h"

#include <algorithm>
#include <set>

#include "foundation/Random.h"
#include "server/core/Call.h"

namespace {

constexpr size_t kRivalCount = 3;
constexpr int64_t kEntryPlaces = 30;

std::set<int64_t> drawRivalRanks(int64_t own, int64_t total) {
  std::set<int64_t> ranks;
  if (own == 0) {
    while (ranks.size() < kRivalCount) ranks.insert(total - Random::shared().random(0, kEntryPlaces - 1));
    return ranks;
  }
  for (const int percent : {5, 15, 40}) {
    const int64_t distance = own * (percent + Random::shared().random(-3, 3)) / 100;
    int64_t rank = own - std::max<int64_t>(1, distance);
    while (ranks.contains(rank)) --rank;
    if (rank > 0) ranks.insert(rank);
  }
  for (int64_t below = own + 1; ranks.size() < kRivalCount; ++below) ranks.insert(below);
  return ranks;
}

// {forRank, ranks: rid to rank}
Value getOffer(const Record& player, std::string_view theme) {
  return ClubArenaLadder::getNotes(player)->get({"rivals", theme});
}

bool isOfferStanding(Board& board, const Record& player, const Value& offer) {
  return offer["forRank"] == board.getPlace(player.getId()) &&
         std::ranges::all_of(offer["ranks"].entries(),
                             [&](const Value::Entry& rival) { return rival.value == board.getPlace(rival.key); });
}

}  // namespace

void ClubArenaRivals::drawAnew(ClubArenaLadder& ladder, const Record& player, std::string_view theme) {
  Board& board = ladder.open(theme);
  const int64_t own = board.getPlace(player.getId());
  Value ranks = Value::map();
  for (const int64_t rank : drawRivalRanks(own, board.getTotal())) ranks.set(board.findAt(rank).value().id, rank);
  ClubArenaLadder::getNotes(player)->set({"rivals", theme}, Value::map({{"forRank", own}, {"ranks", ranks}}));
}

Value ClubArenaRivals::describe(ClubArenaLadder& ladder, const Record& player, std::string_view theme) {
  Board& board = ladder.open(theme);
  if (!isOfferStanding(board, player, getOffer(player, theme))) drawAnew(ladder, player, theme);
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
