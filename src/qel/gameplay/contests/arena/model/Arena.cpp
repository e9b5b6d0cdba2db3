#include "qel/gameplay/contests/arena/model/Arena.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/rules/RankBands.h"

void Arena::syncSeason(const Value& data, int64_t graceSeconds) {
  const ArenaSeasonRecord before = std::exchange(_season, _season.with(data)),
                          told = ArenaSeasonRecord::fromValue(data);
  for (const auto time : {&ArenaSeasonRecord::startTime, &ArenaSeasonRecord::sleepTime, &ArenaSeasonRecord::overTime})
    if (told.*time > 0) _season.*time += graceSeconds;
  if (before.id != _season.id || before.configId != _season.configId) _rewards.initRewards(getSeasonConfig());
}

void Arena::syncArena(const Value& data) {
  _own = _own.with(data);
  _rewards.synchronize(ArenaOwnRecord::fromValue(data), getCurScore(), getCurHighestRank());
}

void Arena::syncChallenge(const Value& data) {
  static_cast<ArenaChallengeCounts&>(_challenge) = _challenge.with(data["challenge"]);
  if (!data["rivals"]) return;
  _challenge.enemyList.clear();
  for (const Value& row : data["rivals"].items()) _challenge.enemyList.push_back(ArenaOppoRecord::fromValue(row));
}

void Arena::syncArenaTeams(const Value& data, ArenaTeamType type) {
  _own.teams.set(Value(type).asText(), data["teams"]);
}

const Value& Arena::getSeasonConfig() const { return ConfigReader::getRecordById("ArenaSeason", getCurSeasonType()); }

const Value& Arena::getMatrix() const {
  return ConfigReader::getRecordById("BattleMatrix", getSeasonConfig()["BattleMatrix"].asText());
}

Value Arena::getDailyRankRewards() const {
  const Value band = RankBands::find(getSeasonConfig()["DailyRankReward"], getCurRank());
  return band ? ConfigReader::getRecordById("Reward", band["Reward"])["Content"] : Value();
}

void Arena::addWorship(const std::string& rid, const Value& data) {
  for (ArenaOppoRecord& rival : _challenge.enemyList)
    if (rival.rid == rid) rival.worship = data["worship"].asInt();
  _own.worshipsLeft = data["worshipCnt"].asInt();
  _own.worships.add(rid);
  if (const Value& lent = data["helpHero"]) _own.helpHeroes.set(lent["id"].text(), lent["hero"]);
}
