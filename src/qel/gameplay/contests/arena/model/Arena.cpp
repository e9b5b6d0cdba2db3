#include "qel/gameplay/contests/arena/model/Arena.h"

#include "qel/base/config/ConfigReader.h"
#include "qel/rules/RankBands.h"

namespace {

std::vector<ArenaOppoRecord> readLadderRows(const Value& rows) {
  std::vector<ArenaOppoRecord> records;
  for (const Value& row : rows.items()) records.push_back(ArenaOppoRecord::fromValue(row));
  return records;
}

}  // namespace

void Arena::syncSeason(const Value& data) {
  const Value before = _season;
  for (const auto& [key, value] : data.entries()) _season.set(key, value);
  if (before["seasonId"] != _season["seasonId"] || before["seasonConfigId"] != _season["seasonConfigId"])
    _rewards.initRewards(getSeasonConfig());
}

void Arena::syncArena(const Value& data) {
  for (const auto& [key, value] : data.entries()) _own.set(key, value);
  _rewards.synchronize(data, getCurScore(), getCurHighestRank());
}

void Arena::syncSleep(const Value& data) {
  _rest = {readLadderRows(data["podium"]), data["rank"].asInt(-1), data["hasReward"].isOn()};
}

void Arena::syncChallenge(const Value& data) {
  if (data["rivals"]) _challenge.enemyList = readLadderRows(data["rivals"]);
  const Value& counts = data["challenge"];
  _challenge.challengeTime = counts["challengeTimes"].asInt(_challenge.challengeTime);
  _challenge.maxChallengeTime = counts["maxChallengeTimes"].asInt(_challenge.maxChallengeTime);
  _challenge.buyChallengeTimes = counts["buyChallengeTimes"].asInt(_challenge.buyChallengeTimes);
  _challenge.buyChangeTimes = counts["buyChangeTimes"].asInt(_challenge.buyChangeTimes);
  if (counts.has("declareText")) _challenge.declareText = counts["declareText"].asText();
}

void Arena::syncArenaTeams(const Value& data, ArenaTeamType type) {
  _own.edit("teams").set(Value(type).asText(), data["teams"]);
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
  _own.set("worshipCnt", data["worshipCnt"]).edit("worships").add(rid);
  if (const Value& lent = data["helpHero"]) _own.edit("helpHeroes").set(lent["id"].text(), lent["hero"]);
}
