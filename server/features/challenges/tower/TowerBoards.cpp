#include "server/features/challenges/tower/TowerBoards.h"

#include <algorithm>
#include <map>

#include "database/DataReader.h"
#include "qel/rules/RankBands.h"
#include "qel/rules/RankType.h"
#include "qel/rules/tower/TowerRules.h"
#include "server/core/GameServer.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kTowerFillSeconds = 3600;
constexpr double kTowerDaySeconds = 86400;

Ref<Record> findPlayedTowerPhase(GameServer& server) { return server.getStore().findOrMake("town", "tower"); }

// Returns the phase to which the board belongs, or `std::nullopt` if its sub id is no phase of this season. The sub id
// may come from a request.
std::optional<TowerPhase> findPhaseOf(const Board& board) {
  const int64_t start = Value(board.getSubId()).asInt(), now = board.getServer().now();
  if (start > now || start < TowerPhase::at(now - 1).getTime().runStart) return {};
  const TowerPhase phase = TowerPhase::at(start);
  return std::to_string(phase.getTime().start) == board.getSubId() && !phase.isRest() ? std::optional(phase)
                                                                                      : std::nullopt;
}

// What a townsman reaches in the tower on a usual day.
struct TownsmanClimb {
  double floors, wins, stars, score;

  TownsmanClimb(const Townsfolk::Townsman& townsman, const TowerPhase& phase, int64_t period) {
    const double luck = Townsfolk::getRandom(townsman.rid, "tower", period).random();
    floors = phase.getTopFloor() * (0.15 + 0.005 * townsman.level + 0.35 * luck);
    wins = floors / 2;
    stars = wins * (2 + luck * 0.8);
    const Value& middleFloor = phase.getFloor(static_cast<int>(floors / 4) * 2 + 1);
    score = wins * TowerRules::getTotalBaseScore(middleFloor, luck > 0.7 ? 3 : 2, townsman.level, 0);
  }

  double count(TowerPhase::Goal goal, double days) const {
    using enum TowerPhase::Goal;
    switch (goal) {
      case kFloors: return floors * days;
      case kFlawlessWins: return (stars - 2 * wins) * days;
      case kHeroesBeaten: return 24 * wins * days / (wins * days + 12);
      case kStars: return stars * days;
      case kBestDay: return score * std::min(days, 1 + days / 30);
      case kBoxes: return floors / 3 * days;
      default: return score * days;
    }
  }
};

}  // namespace

Board TowerBoards::ofPlayers(GameServer& server, const TowerPhase& phase) {
  return Board(server, kPlayers, phase.getTime().start);
}

Board TowerBoards::ofClubs(GameServer& server, const TowerPhase& phase) {
  return Board(server, kClubs, phase.getTime().start);
}

void TowerBoards::enter(const TowerClimber& climber, int64_t count) {
  GameServer& server = climber.getServer();
  const TowerPhase& phase = climber.getPhase();
  const std::string& rid = climber.getPlayer().getId();
  if (const int64_t score = climber["score"].asInt(); score > 0)
    Board(server, RankType::kTower)
        .set(rid, {.score = score, .extra = Value::map({{"floor", climber.getFloorIndex()}})});
  if (count == 0) return;
  findPlayedTowerPhase(server)->update("playedPhase", phase.getTime().start);
  const Value extra = Value::map({{"score", climber["phaseScore"]}, {"star", climber["phaseStars"]}});
  ofPlayers(server, phase).set(rid, {count, extra["score"].asInt(), extra});
  if (const Ref<Record> club = Clubs::of(climber.getPlayer())) recountClub(*club, phase);
}

void TowerBoards::recountClub(const Record& club, const TowerPhase& phase) {
  if (!phase.ranksClubs()) return;
  Board players = ofPlayers(club.getServer(), phase), clubs = ofClubs(club.getServer(), phase);
  int64_t sum = 0;
  for (const std::string& rid : Clubs::getMembers(club))
    if (const auto row = players.find(rid)) sum += row->score;
  sum > 0 ? clubs.set(club.getId(), {sum}) : clubs.remove(club.getId());
}

Value TowerBoards::describeClubPage(const Record& reader, const TowerPhase& phase, int64_t first, int64_t last) {
  GameServer& server = reader.getServer();
  const auto complete = [&](Value& row) {
    row.set("clubName", row["name"]);
    if (const Ref<Record> club = Clubs::find(server, row["clubId"].asText()))
      row.set("president", Clubs::getNickname(server, Clubs::getPresident(*club)))
          .set("playerNum", (*club)["members"].size());
  };
  Value page = ofClubs(server, phase).describePage(first, last, Players::getClubId(reader));
  for (size_t i = 0; i < page["lb"].size(); ++i) complete(page.edit("lb").edit(i));
  if (page.has("pr")) complete(page.edit("pr"));
  return page;
}

// Each of the townsfolk climbs at an hour of their own in the first half of the day.
void TowerBoards::fillToday(Board& board) {
  const int64_t now = board.getServer().now();
  const TowerPhase phase = TowerPhase::at(now);
  if (phase.isRest() || !board.needsFilling(kTowerFillSeconds)) return;
  const CalendarPhase day = Calendar::at("Day", now);
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) {
    if (now < day.start + Townsfolk::getRandom(townsman.rid, "towerHour", day.run).random(-1, 12) * 3600) continue;
    const TownsmanClimb climb(townsman, phase, day.run);
    board.set(townsman.rid, {.score = static_cast<int64_t>(climb.score),
                             .extra = Value::map({{"floor", static_cast<int>(climb.floors)}})});
  }
}

void TowerBoards::fillPlayers(Board& board) {
  const std::optional<TowerPhase> phase = findPhaseOf(board);
  if (!phase || !board.needsFilling(kTowerFillSeconds)) return;
  const CalendarPhase& time = phase->getTime();
  const double days = static_cast<double>(std::min(board.getServer().now(), time.end) - time.start) / kTowerDaySeconds;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) {
    const TownsmanClimb climb(townsman, *phase, time.start);
    const auto score = static_cast<int64_t>(climb.score * days);
    if (const auto count = static_cast<int64_t>(climb.count(phase->getGoal(), days)); count > 0)
      board.set(townsman.rid,
                {count, score, Value::map({{"score", score}, {"star", static_cast<int64_t>(climb.stars * days)}})});
  }
}

// The counts of townsfolk grow by themselves, so all clubs are counted anew once an hour. After the phase their order
// stays.
void TowerBoards::fillClubs(Board& board) {
  const std::optional<TowerPhase> phase = findPhaseOf(board);
  GameServer& server = board.getServer();
  if (!phase || (server.now() > phase->getTime().end && !board.needsFilling())) return;
  if (server.now() <= phase->getTime().end && !board.needsFilling(kTowerFillSeconds)) return;
  std::map<std::string, Ref<Record>> clubs;
  for (const Ref<Record>& club : Townsfolk::getClubs(server)) clubs[club->getId()] = club;
  for (const Board::Row& row : board.getRows(1, INT32_MAX)) clubs[row.id] = Clubs::find(server, row.id);
  for (const auto& [id, club] : clubs)
    if (club) recountClub(*club, *phase);
}

void TowerBoards::pay(GameServer& server, const TowerPhase& ended) {
  if ((*findPlayedTowerPhase(server))["playedPhase"] != ended.getTime().start) return;
  Board clubs = ofClubs(server, ended);
  for (const Board::Row& row : ofPlayers(server, ended).getRows(1, INT32_MAX)) {
    if (Townsfolk::isOne(row.id)) continue;
    const int64_t place = ended.ranksClubs() ? clubs.getPlace(Clubs::findClubIdOf(server, row.id)) : row.place;
    if (const Value band = RankBands::find(ended.getConfig()["RankReward"], place))
      Mail::send(server, row.id,
                 {.configId = ended.ranksClubs() ? "TowerClubRank" : "TowerRank",
                  .customData = Value::map({{"rank", place}}),
                  .rewards = band["Reward"]});
  }
}
