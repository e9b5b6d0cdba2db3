#include "server/features/contests/ladder/Ladder.h"

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/Lots.h"
#include "foundation/TimeUtil.h"
#include "qel/rules/ladder/LadderRecords.h"
#include "server/core/GameServer.h"
#include "server/player/Deeds.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"
#include "server/world/Calendar.h"
#include "server/world/Count.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int kLadderBoardType = 1600;
// Townsfolk up to the first of these levels are in the lowest grade, those from the second on in the highest.
constexpr int kLowestGradeLevel = 12, kHighestGradeLevel = 98;

int getHighestGrade() { return DataReader::getConfigValue("RTPK_HighestGrade").asInt32(); }

LadderSeasonState getSeasonState(const CalendarPhase& phase) {
  if (phase.name == "season") return LadderSeasonState::kRunning;
  return phase.name == "announced" ? LadderSeasonState::kAnnounced : LadderSeasonState::kResting;
}

LadderSeasonRecord describeSeason(const CalendarPhase& phase) {
  return {.id = static_cast<int>(phase.run),
          .configId = phase.variant,
          .startDate = TimeUtil::remoteDate("%Y-%m-%d", phase.runStart),
          .endDate = TimeUtil::remoteDate("%Y-%m-%d", phase.runEnd - 1),
          .state = getSeasonState(phase)};
}

std::string findMostUsedHero(const Value& uses) {
  if (uses.empty()) return {};
  return std::ranges::max(uses.entries(), {}, [](const Value::Entry& use) { return use.value.asInt(); }).key;
}

// Returns the player's place on the ladder, or -1 if the grade doesn't go by score or the player has no place there.
int64_t findLadderRank(Record& player, int grade) {
  const auto ranked = DataReader::getConfigValue("RTPK_UpgradeType2").items();
  if (grade != getHighestGrade() && std::ranges::count(ranked, Value(grade)) == 0) return -1;
  const int64_t place = Ladder::openBoard(player.getServer()).getPlace(player.getId());
  return place > 0 ? place : -1;
}

Value payForMatch(Record& player, bool hasWon) {
  Count rewarded(player, "LadderReward");
  if (rewarded.getLeft() == 0) return Value::list();
  rewarded.use();
  return Payout::give(player, DataReader::getConfigValue("RTPK_MatchReward")[hasWon ? "win" : "loss"]);
}

}  // namespace

bool Ladder::isOpen(const GameServer& server) {
  const Value& hours = DataReader::getConfigValue("RTPK_ActiveTime");
  return getSeasonState(Calendar::now(server, kCalendarId)) == LadderSeasonState::kRunning &&
         TimeUtil::isTimeInScope(server.now(), hours[0].text(), hours[1].text());
}

const Value& Ladder::getRule(const GameServer& server) {
  const Value& season = DataReader::requireRecordById("RTPKSeason", Calendar::now(server, kCalendarId).variant);
  return DataReader::requireRecordById("RTPKRule", season["Rule"]);
}

Board Ladder::openBoard(GameServer& server) {
  Board board(server, kLadderBoardType);
  if (!board.needsFilling()) return board;
  for (const Townsfolk::Townsman& townsman : Townsfolk::getAll()) {
    const Value& grade = DataReader::requireRecordById("RTPKGrade", std::to_string(getGradeOfLevel(townsman.level)));
    if (grade["Id"].asInt() < getHighestGrade() - 1) continue;
    Random random = Townsfolk::getRandom(townsman.rid, "ladder");
    board.set(townsman.rid, {.score = random.random(grade["ScoreLow"].asInt(), grade["ScoreHigh"].asInt() - 1)});
  }
  return board;
}

int Ladder::getGradeOfLevel(int level) {
  const int steps = getHighestGrade() - 1;
  return 1 + std::clamp((level - kLowestGradeLevel) * steps / (kHighestGradeLevel - kLowestGradeLevel), 0, steps);
}

int Ladder::getGrade(GameServer& server, const std::string& rid) {
  if (const Townsfolk::Townsman* townsman = Townsfolk::find(rid)) return getGradeOfLevel(townsman->level);
  static constexpr std::string_view kKeys[] = {"ladder"};
  return server.getStore().glance("player", rid, kKeys)["ladder"]["grade"].asInt32(1);
}

std::string Ladder::drawTownsman(int grade) {
  const int level = kLowestGradeLevel + grade * (kHighestGradeLevel - kLowestGradeLevel) / getHighestGrade();
  return Townsfolk::drawNearLevel(level, 1).front();
}

Value Ladder::describePlayer(GameServer& server, const std::string& rid) {
  return Players::describe(server, rid).set("grade", getGrade(server, rid));
}

Value Ladder::describe(Record& player) {
  const GameServer& server = player.getServer();
  const CalendarPhase phase = Calendar::now(server, kCalendarId);
  LadderSeasonRecord season = describeSeason(phase);
  season.openWeekDay = TimeUtil::remoteDate(server.now()).wday;
  const LadderStanding standing = LadderStanding::fromValue(player["ladder"]);
  const LadderOwnRecord own{.standing = standing,
                            .rank = findLadderRank(player, standing.grade),
                            .mostUsedHeroId = findMostUsedHero(player["ladder"]["heroUses"])};
  return Value::map({{"season", season.toValue()},
                     {"nextSeason", describeSeason(Calendar::at(kCalendarId, phase.nextRunStart)).toValue()},
                     {"rtpkInfo", own.toValue()},
                     {"rewardTimes", Count(player, "LadderReward").getLeft()}});
}

void Ladder::setStanding(Record& player, const LadderStanding& standing) {
  const Value fields = standing.toValue();
  for (const auto& [key, value] : fields.entries()) player.update({"ladder", key}, value);
  openBoard(player.getServer()).set(player.getId(), {.score = standing.score});
}

void Ladder::settle(Record& player, const std::string& rivalId, bool hasWon, const std::vector<std::string>& fielded) {
  LadderStanding standing = LadderStanding::fromValue(player["ladder"]);
  const int64_t oldScore = standing.score;
  hasWon ? standing.win() : standing.lose();
  setStanding(player, standing);
  for (const std::string& heroId : fielded) player.add({"ladder", "heroUses", heroId}, 1);
  const LadderResultRecord result{.hasWon = hasWon,
                                  .scoreChange = standing.score - oldScore,
                                  .rewards = payForMatch(player, hasWon),
                                  .rival = describePlayer(player.getServer(), rivalId)};
  player.set("ladder.lastResult", result.toValue());
  player.set("ladder.isResultUntold", true);
  Deeds::note(player, "ladderFought");
  if (hasWon) Deeds::note(player, "ladderWon");
}

BattleRoom::Settings Ladder::planRoom(GameServer& server, const std::vector<std::string>& rids, const Value& rule,
                                      kRTBattleType type) {
  BattleRoom::Settings settings{
      .rids = rids,
      .type = static_cast<int>(type),
      .fieldCapacity = DataReader::requireRecordById("BattleMatrix", rule["BattleMatrix"])["BattleField"].asInt32(),
      .environments = rule["Environments"]};
  for (const std::string& rid : rids)
    if (Townsfolk::isOne(rid)) settings.computers[rid] = (getGrade(server, rid) - 1.0) / (getHighestGrade() - 1);
  return settings;
}

Value Ladder::describeRoom(GameServer& server, const std::string& roomId) {
  return Value::map({{"ip", ""}, {"port", server.getBattleServer().getPort()}, {"roomId", roomId}});
}
