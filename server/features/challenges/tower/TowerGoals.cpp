#include "server/features/challenges/tower/TowerGoals.h"

#include <algorithm>

#include "database/DataReader.h"
#include "qel/rules/Rewards.h"
#include "qel/rules/tower/TowerRules.h"
#include "server/core/Call.h"
#include "server/features/challenges/tower/TowerBoards.h"
#include "server/player/Payout.h"
#include "server/player/Players.h"

namespace {

using TowerGoal = TowerPhase::Goal;

int64_t getPhaseCount(const TowerClimber& climber) {
  const TowerPhase& phase = climber.getPhase();
  return climber["achievements"][phase.getTime().variant][phase.getId()]["count"].asInt();
}

int64_t countBeatenHeroes(TowerClimber& climber, const std::vector<std::string>& heroIds) {
  Value beaten = climber["beatenHeroes"];
  for (const std::string& id : heroIds) beaten.set(id, 1);
  climber.set("beatenHeroes", beaten);
  return std::ssize(beaten.entries());
}

int64_t countAfter(TowerClimber& climber, const TowerGoals::Feat& feat) {
  const int64_t count = getPhaseCount(climber);
  switch (climber.getPhase().getGoal()) {
    case TowerGoal::kFloors: return count + feat.floors;
    case TowerGoal::kFlawlessWins: return count + feat.flawlessWins;
    case TowerGoal::kScore: return count + feat.score;
    case TowerGoal::kHeroesBeaten: return countBeatenHeroes(climber, feat.beatenHeroes);
    case TowerGoal::kStars: return count + feat.stars;
    case TowerGoal::kBestDay: return std::max(count, climber["score"].asInt());
    case TowerGoal::kBoxes: return count + feat.boxes;
    case TowerGoal::kNone: break;
  }
  return count;
}

void storeAchievement(TowerClimber& climber, std::string_view season, std::string_view phaseId, const Value& record) {
  climber.setEntry("achievements", season, Value(climber["achievements"][season]).set(phaseId, record));
}

bool isScoreStepTaken(const TowerClimber& climber, const Value& step) {
  const Value taken = climber["takenScores"];
  return std::ranges::count(taken.items(), Value(step["Id"].asInt())) > 0;
}

}  // namespace

void TowerGoals::note(TowerClimber& climber, const Feat& feat) {
  for (const char* key : {"score", "phaseScore", "seasonScore"}) climber.add(key, feat.score);
  climber.add("phaseStars", feat.stars);
  const int64_t count = countAfter(climber, feat);
  setCount(climber, climber.getPhase(), count);
  TowerBoards::enter(climber, count);
  showStanding(climber);
}

Value TowerGoals::describeCount(const TowerPhase& phase, int64_t count) {
  switch (phase.getGoal()) {
    case TowerGoal::kHeroesBeaten: return Value::map({{"allFindHeroNum", count}});
    case TowerGoal::kBestDay: return Value::map({{"highestScore", count}});
    case TowerGoal::kBoxes: return Value::map({{"openBoxNum", count}});
    default: return Value::map({{"completeNum", count}});
  }
}

void TowerGoals::showStanding(TowerClimber& climber) {
  const TowerPhase& phase = climber.getPhase();
  Value figures = describeCount(phase, getPhaseCount(climber));
  if (phase.getGoal() == TowerGoal::kScore) {
    const auto row = TowerBoards::ofClubs(climber.getServer(), phase).find(Players::getClubId(climber.getPlayer()));
    figures.set("clubScore", row ? row->score : 0).set("clubRank", row ? row->place : 0);
  }
  climber.set("extraData", figures);
}

void TowerGoals::openAchievements(TowerClimber& climber, const TowerPhase& ofSeason) {
  Value records = Value::map();
  for (const TowerPhase& phase : ofSeason.listSeason())
    records.set(phase.getId(), Value::map({{"count", 0}, {"status", TowerRewardState::kNotFinish}}));
  climber.setEntry("achievements", ofSeason.getTime().variant, records);
}

void TowerGoals::setCount(TowerClimber& climber, const TowerPhase& phase, int64_t count) {
  Value record = climber["achievements"][phase.getTime().variant][phase.getId()];
  record.set("count", count);
  if (record["status"] == TowerRewardState::kNotFinish && count >= phase.getConfig()["TargetCondition"].asInt())
    record.set("status", TowerRewardState::kFinishNotGet)
        .set("time", std::min(climber.getServer().now(), phase.getTime().end));
  storeAchievement(climber, phase.getTime().variant, phase.getId(), record);
}

Value TowerGoals::takeAchievement(TowerClimber& climber, int64_t seasonId, std::string_view phaseId) {
  const std::string season = std::to_string(seasonId);
  Value record = climber["achievements"][season][phaseId];
  Parameters::require(record["status"] != TowerRewardState::kHasGot, GS_TAKEN_ALREADY);
  Parameters::require(record["status"] == TowerRewardState::kFinishNotGet, GS_NOT_DONE);
  storeAchievement(climber, season, phaseId, record.set("status", TowerRewardState::kHasGot));
  return Payout::listOf(DataReader::getRecordById("TowerPhase", phaseId)["TargetReward"]);
}

Value TowerGoals::takeAchievementsBefore(TowerClimber& climber, int64_t seasonId) {
  Value lists = Value::list();
  const Value seasons = climber["achievements"];
  for (const auto& [season, records] : seasons.entries())
    for (const auto& [phaseId, record] : records.entries())
      if (Value(season).asInt() < seasonId && record["status"] == TowerRewardState::kFinishNotGet)
        lists.add(takeAchievement(climber, Value(season).asInt(), phaseId));
  return Rewards::merge(lists);
}

Value TowerGoals::takeScoreReward(TowerClimber& climber, const Value& step) {
  Parameters::require(!isScoreStepTaken(climber, step), GS_TAKEN_ALREADY);
  Parameters::require(climber["seasonScore"].asInt() >= step["Id"].asInt(), GS_NOT_DONE);
  climber.append("takenScores", step["Id"].asInt());
  return step["Reward"];
}

Value TowerGoals::takeScoreRewards(TowerClimber& climber) {
  Value lists = Value::list();
  for (const auto& [id, step] : DataReader::getDataTable("TowerScoreReward").entries())
    if (climber["seasonScore"].asInt() >= step["Id"].asInt() && !isScoreStepTaken(climber, step))
      lists.add(takeScoreReward(climber, step));
  return Rewards::merge(lists);
}
