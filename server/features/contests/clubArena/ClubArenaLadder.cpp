#include "server/features/contests/clubArena/ClubArenaLadder.h"

#include <algorithm>
#include <set>

#include "database/DataReader.h"
#include "qel/rules/strength/Strength.h"
#include "server/core/Call.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/features/contests/clubArena/ClubArenaChest.h"
#include "server/features/contests/clubArena/ClubArenaTeams.h"
#include "server/player/Players.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int kThemeBoard = 1701, kClubScoreBoard = 1702;

Ref<Record> getSharedNotes(GameServer& server) { return server.getStore().findOrMake("clubArena", "season"); }

int64_t getArenaDay(const GameServer& server) { return Calendar::now(server, "ClubArenaDay").run; }

}  // namespace

ClubArenaLadder::ClubArenaLadder(GameServer& server, const CalendarPhase& season)
    : _server(server), _season(season), _config(&DataReader::requireRecordById("ClubArenaSeason", season.variant)) {
  for (const std::string& theme : getThemes()) _ladders.emplace_back(server, kThemeBoard, theme, Value::map());
}

ClubArenaLadder::ClubArenaLadder(GameServer& server) : ClubArenaLadder(server, Calendar::now(server, "ClubArena")) {
  if ((*getSharedNotes(server))["run"] == _season.run) return;
  rankTownsfolk();
  for (const Board::Row& club : Clubs::getBoard(server).getRows(1, INT32_MAX)) recountClub(club.id);
  getSharedNotes(server)->set("run", _season.run);
}

std::optional<ClubArenaLadder> ClubArenaLadder::findPlayed(GameServer& server, int64_t time) {
  const Ref<Record> shared = server.getStore().find("clubArena", "season");
  if (!shared) return {};
  const CalendarPhase season = Calendar::at("ClubArena", time);
  if ((*shared)["run"] != season.run) return {};
  return ClubArenaLadder(server, season);
}

void ClubArenaLadder::rankTownsfolk() {
  std::vector<std::vector<std::pair<std::string, Value>>> rows(_ladders.size());
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) {
    const Value figures = ClubArenaTeams::measureTownsman(_server, townsman.rid);
    for (size_t i = 0; i < rows.size(); ++i) rows[i].emplace_back(townsman.rid, figures[i]);
  }
  for (size_t i = 0; i < rows.size(); ++i) {
    std::ranges::stable_sort(rows[i], std::greater(), [](const auto& row) { return row.second["combat"].asInt(); });
    rows[i].front().second.set("since", _season.runStart);
    for (const auto& [rid, figures] : rows[i]) _ladders[i].join(rid, figures);
  }
  stirTownsfolk();
}

void ClubArenaLadder::stirTownsfolk() {
  constexpr int64_t kPlaces = 100, kReach = 4;
  for (Board& ladder : _ladders) {
    Random random = Townsfolk::getRandom(ladder.getSubId(), "clubArena", getArenaDay(_server));
    const std::vector<Board::Row> rows = ladder.getRows(1, kPlaces);
    for (size_t i = 1; i + kReach <= rows.size(); i += kReach) {
      const Board::Row &better = rows[i], &worse = rows[i + static_cast<size_t>(random.random(1, kReach - 1))];
      if (!Townsfolk::isOne(better.id) || !Townsfolk::isOne(worse.id) ||
          ClubArenaRules::getRankScore(better.place) != ClubArenaRules::getRankScore(worse.place))
        continue;
      ladder.swapPlaces(worse.id, better.id);
      noteMove(ladder, worse.id, worse.place);
      noteMove(ladder, better.id, better.place);
    }
  }
}

const Value& ClubArenaLadder::getConfig(const GameServer& server) {
  return DataReader::requireRecordById("ClubArenaSeason", Calendar::now(server, "ClubArena").variant);
}

ClubArenaSeasonType ClubArenaLadder::getState(int64_t time) {
  if (Calendar::at("ClubArena", time).name == "ended") return ClubArenaSeasonType::kEnded;
  return Calendar::at("ClubArenaDay", time).name == "sleep" ? ClubArenaSeasonType::kSleep : ClubArenaSeasonType::kFight;
}

Value ClubArenaLadder::describeSeason(const GameServer& server) {
  const CalendarPhase season = Calendar::now(server, "ClubArena");
  const int64_t change = Calendar::now(server, "ClubArenaDay").end;
  return Value::map({{"seasonId", season.variant},
                     {"startTime", season.runStart},
                     {"endTime", season.runEnd},
                     {"curState", getState(server.now())},
                     {"nextState", getState(change)},
                     {"stateChangeTime", change * 1000},
                     {"cross", false}});
}

Ref<Record> ClubArenaLadder::getNotes(const Record& player) {
  return player.getServer().getStore().findOrMake("clubArenaNotes", player.getId());
}

std::vector<std::string> ClubArenaLadder::getThemes() const {
  std::vector<std::string> themes;
  for (const Value& id : (*_config)["ClubArenaTheme"].items()) themes.push_back(id.asText());
  return themes;
}

Board& ClubArenaLadder::open(std::string_view theme) {
  const auto found = std::ranges::find(_ladders, theme, &Board::getSubId);
  Parameters::require(found != _ladders.end(), ClubArenaRules::kNoSuchTheme);
  return *found;
}

Board ClubArenaLadder::openClubs() const { return {_server, kClubScoreBoard, {}, Value::map({{"Rows", "club"}})}; }

std::vector<int64_t> ClubArenaLadder::getRanks(const std::string& rid) {
  std::vector<int64_t> ranks;
  for (Board& ladder : _ladders) ranks.push_back(ladder.getPlace(rid));
  return ranks;
}

std::vector<Board::Row> ClubArenaLadder::rankMembers(const std::string& clubId) {
  std::vector<Board::Row> rows;
  if (const Ref<Record> club = Clubs::find(_server, clubId))
    for (const std::string& rid : Clubs::getMembers(*club)) rows.push_back({{.score = getScore(rid)}, rid});
  std::ranges::stable_sort(rows, std::greater(), &Board::Row::score);
  for (size_t i = 0; i < rows.size(); ++i) rows[i].place = static_cast<int64_t>(i) + 1;
  return rows;
}

std::vector<std::string> ClubArenaLadder::findPeople() {
  std::set<std::string> people;
  for (Board& ladder : _ladders)
    for (const Board::Row& row : ladder.getRows(1, ladder.getTotal()))
      if (!Townsfolk::isOne(row.id)) people.insert(row.id);
  return {people.begin(), people.end()};
}

Value ClubArenaLadder::describeRow(const Board::Row& row) {
  constexpr int64_t kSecondsADay = 86400;
  Value described = Players::describe(_server, row.id);
  described.set("rank", row.place).set("combat", row.extra["combat"]);
  if (row.extra.has("day") && row.extra["day"] == getArenaDay(_server))
    described.set("change", row.extra["morningRank"].asInt() - row.place);
  if (row.place == 1) described.set("retainsDay", (_server.now() - row.extra["since"].asInt()) / kSecondsADay);
  return described;
}

void ClubArenaLadder::noteMove(Board& ladder, const std::string& rid, int64_t from) {
  Board::Row row = ladder.find(rid).value();
  if (const int64_t today = getArenaDay(_server); row.extra["day"] != today)
    row.extra.set("day", today).set("morningRank", from);
  if (row.place == 1) row.extra.set("since", _server.now());
  ladder.set(rid, row);
}

void ClubArenaLadder::exchange(std::string_view theme, Record& winner, Record& loser) {
  Board& ladder = open(theme);
  const int64_t worse = ladder.join(winner.getId()), better = ladder.getPlace(loser.getId());
  ladder.swapPlaces(winner.getId(), loser.getId());
  noteMove(ladder, winner.getId(), worse);
  noteMove(ladder, loser.getId(), better);
  noteTeam(theme, winner);
  followScore(winner);
  followScore(loser);
}

void ClubArenaLadder::noteTeam(std::string_view theme, const Record& player) {
  noteTeam(theme, player.getId(),
           ClubArenaTeams::measure(Strength(player.getData()), ClubArenaTeams::get(player, theme)));
}

void ClubArenaLadder::noteTeam(std::string_view theme, const std::string& rid, const Value& figures) {
  std::optional<Board::Row> row = open(theme).find(rid);
  if (!row) return;
  for (const auto& [key, value] : figures.entries()) row->extra.set(key, value);
  open(theme).set(rid, *row);
}

void ClubArenaLadder::recountClub(const std::string& clubId) {
  int64_t sum = 0;
  for (const Board::Row& member : rankMembers(clubId)) sum += member.score;
  if (sum > 0)
    openClubs().set(clubId, {.score = sum});
  else
    openClubs().remove(clubId);
}

void ClubArenaLadder::followScore(Record& player) {
  recountClub(Players::getClubId(player));
  if (Townsfolk::isOne(player.getId())) return;
  ClubArenaChest::setRates(player, ClubArenaRules::getPlayersTimeReward(*_config, getScore(player.getId())));
}

void ClubArenaLadder::clear() {
  const std::vector<std::string> people = findPeople();
  for (const std::string& rid : people) ClubArenaChest::setRates(*_server.findPlayer(rid), {});
  for (Board& ladder : _ladders) ladder.clear();
  openClubs().clear();
}
