#include "qel/rules/club/ClubArenaRules.h"

#include <algorithm>
#include <cmath>

#include "database/DataReader.h"

namespace {

double getRewardAmount(const Value& rewardId, size_t index) {
  return DataReader::getRecordById("Reward", rewardId.text())["Content"][index]["amount"].asNumber();
}

}  // namespace

int64_t ClubArenaRules::getRankScore(int64_t rank) {
  int64_t score = 0;
  for (const Value& step : DataReader::getConfigValue("ClubArena_RankScore").items())
    for (const auto& [from, worth] : step.entries()) {
      if (Value(from).asInt() > rank) return score;
      score = worth.asInt();
    }
  return score;
}

std::vector<ClubArenaRules::ScorePart> ClubArenaRules::weighRanks(const Value& season,
                                                                  const std::vector<int64_t>& ranks) {
  std::vector<ScorePart> parts;
  for (const int64_t rank : ranks) parts.push_back({parts.size(), getRankScore(rank)});
  std::ranges::stable_sort(parts, std::greater(), &ScorePart::score);
  for (size_t i = 0; i < parts.size(); ++i) parts[i].weight = season["ScoreWeight"][i].asNumber();
  return parts;
}

int64_t ClubArenaRules::getTotalScore(const Value& season, const std::vector<int64_t>& ranks) {
  constexpr double kRoundingError = 1e-6;
  double total = kRoundingError;
  for (const ScorePart& part : weighRanks(season, ranks)) total += static_cast<double>(part.score) * part.weight;
  return static_cast<int64_t>(total);
}

int ClubArenaRules::getStageIndex(const Value& season, int64_t score) {
  const Value& thresholds = season["StageNeedScore"];
  for (size_t i = 0; i < thresholds.size(); ++i)
    if (thresholds[i].asInt() <= score) return static_cast<int>(i) + 1;
  return 1;
}

ClubArenaRules::TimeReward ClubArenaRules::getTimeReward(const Value& season, int64_t score) {
  const Value &entry = season["StageTimeReward"][0], &extra = DataReader::getConfigValue("ClubArena_TimeRewardExtra");
  if (!entry) return {};
  const double base = getRewardAmount(entry["reward"], 0) *
                      DataReader::getConfigValue("ClubArena_TimeRewardShowCD").asNumber() *
                      entry["amount"][getStageIndex(season, score) - 1].asNumber() * 24 * 6;
  const double period = entry["cd"].asNumber(), goldPerExtra = extra["source"]["amount"].asNumber();
  const auto getExtra = [&](size_t index) {
    return std::floor(base * getRewardAmount(extra["extra"]["reward"], index) / (period * goldPerExtra));
  };
  return {base / period, getExtra(0), getExtra(1)};
}

ClubArenaRules::TimeReward ClubArenaRules::getPlayersTimeReward(const Value& season, int64_t score) {
  return score > 0 ? getTimeReward(season, score) : TimeReward{};
}

bool ClubArenaRules::isQuickPk(Contender own, Contender rival) {
  if (own.rank > 0 && own.rank < rival.rank) return true;
  const double suppress = DataReader::getConfigValue("ClubArena_QuickBattleSuppress").asNumber(1.5);
  return own.combat > 0 && static_cast<double>(own.combat) >= suppress * static_cast<double>(rival.combat);
}
