#include "server/features/clubs/clubDuel/ClubDuel.h"

#include <algorithm>

#include "database/DataReader.h"
#include "server/core/GameServer.h"
#include "server/features/clubs/club/Clubs.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

// Returns the record of the scores that a club's people have made: {run, matches: match id to rid to score}. It also
// has `dissolvedAt` if the club was dissolved.
Ref<Record> findDuelScores(GameServer& server, const std::string& clubId) {
  return server.getStore().findOrMake("clubDuelScores", clubId);
}

Value readDuelScores(GameServer& server, const std::string& clubId, int64_t run) {
  const Ref<Record> scores = findDuelScores(server, clubId);
  return (*scores)["run"] == run ? (*scores)["matches"] : Value();
}

}  // namespace

std::vector<CalendarPhase> ClubDuel::listMatches(const CalendarPhase& phase) {
  std::vector<CalendarPhase> matches;
  for (CalendarPhase one = Calendar::at("ClubDuel", phase.runStart); one.run == phase.run;
       one = Calendar::at("ClubDuel", one.end))
    if (DataReader::getRecordById("ClubRankPk", one.name)) matches.push_back(one);
  return matches;
}

const Value& ClubDuel::getConfig() { return DataReader::requireRecordById("CrossBusiness", "ClubPk"); }

void ClubDuel::score(const Record& club, const CalendarPhase& match, const std::string& rid, int64_t points) {
  const Ref<Record> scores = findDuelScores(club.getServer(), club.getId());
  if ((*scores)["run"] != match.run) {
    scores->set("run", match.run);
    scores->set("matches", Value::map());
  }
  scores->add({"matches", match.name, rid}, points);
}

bool ClubDuel::hasScored(const Record& club, const CalendarPhase& phase, const std::string& rid) {
  const Value matches = readDuelScores(club.getServer(), club.getId(), phase.run);
  return std::ranges::any_of(matches.entries(), [&](const Value::Entry& match) { return match.value.has(rid); });
}

void ClubDuel::noteDissolved(const Record& club) {
  findDuelScores(club.getServer(), club.getId())->set("dissolvedAt", club.getServer().now());
}

ClubDuel::ClubDuel(Ref<Record> pair, const CalendarPhase& phase)
    : _pair(std::move(pair)), _server(_pair->getServer()), _matches(listMatches(phase)) {}

const CalendarPhase& ClubDuel::getCurrentMatch() const {
  const auto open =
      std::ranges::find_if(_matches, [this](const CalendarPhase& match) { return _server.now() < match.end; });
  return open == _matches.end() ? _matches.back() : *open;
}

bool ClubDuel::isDissolved(int side) const {
  return !getClub(side).has("copyOf") && !Clubs::find(_server, getClub(side)["clubId"].asText());
}

Value ClubDuel::getScores(int side, const CalendarPhase& match) const {
  Value scores = getTownsfolkScores(side, match);
  const Value people = readDuelScores(_server, getClub(side)["clubId"].asText(), match.run)[match.name];
  for (const auto& [rid, score] : people.entries()) scores.set(rid, score);
  return scores;
}

std::optional<int64_t> ClubDuel::getTotal(int side, const CalendarPhase& match) const {
  if (isDissolved(side) &&
      (*findDuelScores(_server, getClub(side)["clubId"].asText()))["dissolvedAt"].asInt() < match.end)
    return {};
  const Value scores = getScores(side, match);
  int64_t total = 0;
  for (const auto& [rid, score] : scores.entries()) total += score.asInt();
  return total;
}

bool ClubDuel::hasWon(int side, const CalendarPhase& match) const {
  return match.end <= _server.now() && getTotal(side, match) >= getTotal(1 - side, match);
}

int64_t ClubDuel::getPoints(int side) const {
  int64_t points = 0;
  for (const CalendarPhase& match : _matches)
    if (hasWon(side, match)) points += DataReader::getRecordById("ClubRankPk", match.name)["Score"].asInt();
  return points;
}

// The townsfolk of both clubs aim at the same sum, and differ by no more than what one person can make. Each scores
// their share within a span of time of their own.
Value ClubDuel::getTownsfolkScores(int side, const CalendarPhase& match) const {
  Value scores = Value::map();
  const Value townsfolk = getClub(side)["townsfolk"];
  if (townsfolk.empty() || _server.now() <= match.start) return scores;
  const Value& habit = DataReader::getConfigValue("ClubPk_Townsfolk");
  const auto fewer = static_cast<int64_t>(std::min(townsfolk.size(), getClub(1 - side)["townsfolk"].size()));
  Random random = Townsfolk::getRandom(getClub(side)["clubId"].text(), "duel", match.start);
  const int64_t goal = fewer * Townsfolk::getRandom(_pair->getId(), "duelPair", match.start)
                                   .random(habit["least"].asInt(), habit["most"].asInt()) +
                       random.random(habit["spread"].asInt());

  std::vector<int64_t> weightsSoFar{0};
  for (size_t count = 0; count < townsfolk.size(); ++count)
    weightsSoFar.push_back(weightsSoFar.back() + random.random(2, 12));
  size_t index = 0;
  for (const auto& [rid, combat] : townsfolk.entries()) {
    const int64_t share =
        goal * weightsSoFar[index + 1] / weightsSoFar.back() - goal * weightsSoFar[index] / weightsSoFar.back();
    ++index;
    const int64_t span = random.random((match.end - match.start) / 3, match.end - match.start);
    if (const int64_t score = share * std::min(span, _server.now() - match.start) / span; score > 0)
      scores.set(rid, score);
  }
  return scores;
}
