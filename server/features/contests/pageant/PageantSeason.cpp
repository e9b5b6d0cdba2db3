/*
 * Works out the state of one contest season from its run number, the time and a small stored
 * record. Pairings and the presents of townsfolk are computed anew from seeded random numbers, so
 * the record needs just the players' totals and the hours already booked. A side's popularity is
 * the sum of both kinds of presents, and the winner follows from it once voting ends. Players'
 * presents reach the ranking boards at once, those of townsfolk when a ranking is next opened.
 */
#include "server/features/contests/pageant/PageantSeason.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "database/DataReader.h"
#include "foundation/Format.h"
#include "foundation/Lots.h"
#include "foundation/Random.h"
#include "qel/rules/RankType.h"
#include "server/core/Accounts.h"
#include "server/core/GameServer.h"
#include "server/core/Record.h"
#include "server/world/Calendar.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kSeasonHour = 3600, kForeshowHours = 24, kVoteHours = 38, kRoundHours = kVoteHours + 2;
constexpr const char* kSeasonKind = "pageantSeason";

std::string nameSide(int round, int side) { return StringFormat("{}_{}", round, side); }

}  // namespace

// Any time within a run gives the same season. The run number keys its record, boards and random
// numbers.
PageantSeason::PageantSeason(GameServer& server, int64_t time) : _server(server) {
  const CalendarPhase phase = Calendar::at(kCalendar, time);
  _run = phase.run;
  _start = phase.runStart;
  _end = phase.runEnd;
  _crossId = phase.variant;
}

const Value& PageantSeason::getConfig() const {
  return DataReader::requireRecordById("CrossBusiness", _crossId)["CrossConfig"];
}

int PageantSeason::findRound(std::string_view roundId) {
  for (int round = 0; round < kRounds; ++round)
    if (getRoundId(round) == roundId) return round;
  return -1;
}

const Value& PageantSeason::getRoundConfig(int round) {
  return DataReader::requireRecordById("FlowerRound", getRoundId(round));
}

PageantRules::RoundTimes PageantSeason::getTimes(int round) const {
  // A round takes 40 hours: one before voting, 38 of voting and one after. The first starts 24
  // hours into the season, votes from 25 to 63 and is over at 64, when the second starts.
  const int64_t start = _start + (kForeshowHours + round * kRoundHours) * kSeasonHour, vote = start + kSeasonHour;
  return {start, vote, vote + kVoteHours * kSeasonHour, start + kRoundHours * kSeasonHour};
}

std::string PageantSeason::getHeroine(int round, int side) const {
  if (round == kFinal) {
    // Side 1 of the final is the winner of round 0 and side 2 that of round 1, empty until that
    // round's voting has ended.
    const int semifinal = side - 1, winner = getWinner(semifinal);
    return winner ? getHeroine(semifinal, winner) : "";
  }
  std::vector<std::string> heroines;
  for (const Value& id : getConfig()["Hero"].items()) heroines.push_back(id.asText());
  // The shuffle must come out the same on every call, so it is seeded with the run. Round 1, side
  // 2 takes index 3, so the list needs at least four heroes.
  Random random = Townsfolk::getRandom("heroines", "pageant", _run);
  Lots::shuffle(heroines, random);
  return heroines.at(static_cast<size_t>(2 * round + side - 1));
}

Value PageantSeason::readRecord(std::string_view key, int round, int side) const {
  const Ref<Record> record = _server.getStore().find(kSeasonKind, std::to_string(_run));
  return record ? Value(record->get({key, nameSide(round, side)})) : Value();
}

int64_t PageantSeason::getPopularity(int round, int side) const {
  int64_t sum = readRecord("given", round, side).asInt();
  for (const Gift& gift : listTownsfolkGifts(round, side)) sum += gift.points;
  return sum;
}

int PageantSeason::getWinner(int round) const {
  // 0 means undecided. Later, a tie goes to side 1.
  if (_server.now() < getTimes(round).sleep) return 0;
  return getPopularity(round, 1) >= getPopularity(round, 2) ? 1 : 2;
}

bool PageantSeason::hasPersonGiven(int round) const {
  return readRecord("given", round, 1).isOn() || readRecord("given", round, 2).isOn();
}

int64_t PageantSeason::getVotedHours(int round) const {
  // Whole hours count, so 90 minutes of voting give 1. The bounds give 0 before voting and 38
  // after it.
  return std::clamp<int64_t>((_server.now() - getTimes(round).vote) / kSeasonHour, 0, kVoteHours);
}

std::vector<PageantSeason::Gift> PageantSeason::listTownsfolkGifts(int round, int side) const {
  return listTownsfolkGifts(round, side, getVotedHours(round));
}

// Returns what the townsfolk have given to a side after that many hours of voting. The lead changes several times, and
// ends so small that one player's free presents can turn the round.
std::vector<PageantSeason::Gift> PageantSeason::listTownsfolkGifts(int round, int side, int64_t hours) const {
  constexpr double kSwing = 220, kSwings = 4;
  // The draws must not depend on the hours, since fillBoards compares two results of this method
  // place by place.
  Random random = Townsfolk::getRandom(nameSide(round, side), "pageant", _run);
  // The first part is seeded by the round and shared by both sides. The side's own part is at most
  // 110 either way, so the sides end at most about 220 apart.
  const int64_t atEnd =
      Townsfolk::getRandom(getRoundId(round), "pageant", _run).random(9000, 11000) + random.random(-110, 110);
  const double progress = static_cast<double>(hours) / kVoteHours;
  // The swing favours side 1, then side 2, twice over, and is back at 0 at the end. With 10000 at
  // the end, half the hours give 5000. The steady growth outweighs the swing, so the sum doesn't
  // fall from one hour to the next.
  const double sum = static_cast<double>(atEnd) * progress +
                     (side == 1 ? kSwing : -kSwing) * std::sin(progress * kSwings * std::numbers::pi);

  std::vector<const Townsfolk::Townsman*> fans;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) fans.push_back(&townsman);
  Lots::shuffle(fans, random);
  // Needs at least 60 townsfolk, since a shorter list could be filled up with null pointers.
  fans.resize(static_cast<size_t>(random.random(45, 60)));
  // The weights run 1/3, 1/4, 1/5 and so on. Divided by their sum they share out the total, cut to
  // whole points.
  const auto zealOf = [](size_t place) { return 1 / static_cast<double>(place + 3); };
  double allZeal = 0;
  for (size_t place = 0; place < fans.size(); ++place) allZeal += zealOf(place);
  std::vector<Gift> gifts;
  for (size_t place = 0; place < fans.size(); ++place)
    gifts.push_back({fans[place]->rid, static_cast<int64_t>(sum * zealOf(place) / allZeal)});
  return gifts;
}

Board PageantSeason::openBoard(int type, int round, int side) {
  return Board(_server, type, StringFormat("{}_{}", _run, nameSide(round, side)));
}

// In a season across servers a present counts on two boards, for the giver and for the giver's
// server.
void PageantSeason::addToBoards(int round, int side, const Gift& gift) {
  if (!isCross()) {
    openBoard(RankType::kBeautyPageantFans, round, side).add(gift.rid, gift.points);
    return;
  }
  const Value home = describeHome(gift.rid);
  openBoard(RankType::kBeautyPageantFansPerson, round, side).add(gift.rid, gift.points, home);
  openBoard(RankType::kBeautyPageantFansServer, round, side).add(home["serverId"].asText(), gift.points);
}

void PageantSeason::fillBoards(int round, int side) {
  // Books the hours since the last filling: a townsman at 130 then and 155 now adds 25. The stored
  // hour, written last, keeps that from being added again.
  const int64_t filled = readRecord("filledHours", round, side).asInt(), hours = getVotedHours(round);
  if (filled >= hours) return;
  const std::vector<Gift> before = listTownsfolkGifts(round, side, filled), now = listTownsfolkGifts(round, side);
  for (size_t i = 0; i < now.size(); ++i)
    if (now[i].points > before[i].points) addToBoards(round, side, {now[i].rid, now[i].points - before[i].points});
  _server.getStore().findOrMake(kSeasonKind, std::to_string(_run))->set({"filledHours", nameSide(round, side)}, hours);
}

Board PageantSeason::getFans(int round, int side) {
  fillBoards(round, side);
  return openBoard(isCross() ? RankType::kBeautyPageantFansPerson : RankType::kBeautyPageantFans, round, side);
}

Board PageantSeason::getFanServers(int round, int side) {
  fillBoards(round, side);
  return openBoard(RankType::kBeautyPageantFansServer, round, side);
}

void PageantSeason::give(int round, int side, const Gift& gift) {
  _server.getStore().findOrMake(kSeasonKind, std::to_string(_run))->add({"given", nameSide(round, side)}, gift.points);
  addToBoards(round, side, gift);
  // The throne board spans the rounds of the season. It gets the presents given through this
  // method, not those that fillBoards books for townsfolk.
  Board(_server, RankType::kBeautyPageantThrone, _run).add(gift.rid, gift.points);
}

Value PageantSeason::describe() const {
  Value rounds = Value::list();
  for (int round = 0; round < kRounds; ++round) {
    Value sides = Value::list();
    for (const int side : PageantRules::kSides)
      sides.add(Value::map({{"heroId", getHeroine(round, side)}, {"popularity", getPopularity(round, side)}}));
    const PageantRules::RoundTimes times = getTimes(round);
    rounds.add(Value::map({{"id", getRoundId(round)},
                           {"startTime", times.start},
                           {"voteTime", times.vote},
                           {"sleepTime", times.sleep},
                           {"overTime", times.over},
                           {"sides", sides},
                           {"winner", getWinner(round)}}));
  }
  return Value::map(
      {{"crossId", _crossId}, {"season", _run}, {"startTime", _start}, {"endTime", _end}, {"rounds", rounds}});
}

Value PageantSeason::describeHome(const std::string& rid) {
  const Value& servers = Accounts::getServers();
  // The first server is the fallback when no id ending matches. Townsfolk get a server drawn with
  // their id as seed, so it stays the same between calls.
  const Value* home = &servers[0];
  if (Townsfolk::isOne(rid))
    home = &servers[Townsfolk::getRandom(rid, "home").random(0, static_cast<int64_t>(servers.size()) - 1)];
  else
    for (const Value& server : servers.items())
      if (rid.ends_with("_" + server["sec"].asText())) home = &server;
  return Value::map({{"serverId", (*home)["sec"]}, {"serverName", (*home)["name"]}});
}
