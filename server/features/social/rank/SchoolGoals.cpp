/*
 * Keeps, for each school goal, a list of the first players whose score met it, in one record that
 * the whole server shares. Scores come in through `noteScore`, singly or from the top of a board
 * through `noteBest`, and the readers take the same record.
 */
#include "server/features/social/rank/SchoolGoals.h"

#include "database/DataReader.h"
#include "server/core/GameServer.h"

namespace {

constexpr size_t kMostFinishers = 5;

Ref<Record> findFinishers(GameServer& server) { return server.getStore().findOrMake("town", "schoolGoals"); }

}  // namespace

std::vector<Value> SchoolGoals::getOf(int rankType) {
  std::vector<Value> goals;
  for (const auto& [id, goal] : DataReader::getDataTable("SchoolRankReward").entries())
    if (goal["RankType"] == rankType) goals.push_back(goal);
  std::ranges::sort(goals, {}, [](const Value& goal) { return goal["CompleteCondition"][0].asInt(); });
  return goals;
}

void SchoolGoals::noteScore(GameServer& server, int rankType, const std::string& rid, int64_t score) {
  for (const Value& goal : getOf(rankType)) {
    // The goals come easiest first, so the first one out of reach ends the search: with conditions
    // 100, 200 and 300, a score of 250 is noted for two goals.
    if (score < goal["CompleteCondition"][0].asInt()) return;
    const std::string id = goal["Id"].asText();
    Value finishers = getFinishers(server, id);
    const bool isAmong =
        std::ranges::any_of(finishers.items(), [&](const Value& one) { return one["playerId"] == rid; });
    // A full list doesn't end the search, as a harder goal may still have places.
    if (isAmong || finishers.size() >= kMostFinishers) continue;
    findFinishers(server)->set({id}, finishers.add(Value::map({{"playerId", rid}, {"finishTime", server.now()}})));
  }
}

void SchoolGoals::noteBest(Board& board, int rankType) {
  if (getOf(rankType).empty()) return;
  for (const Board::Row& row : board.getRows(1, kMostFinishers))
    noteScore(board.getServer(), rankType, row.id, row.score);
}

Value SchoolGoals::getFinishers(GameServer& server, const std::string& goalId) {
  return (*findFinishers(server))[goalId];
}

Value SchoolGoals::getReached(GameServer& server) {
  const Value all = findFinishers(server)->getData();
  Value ids = Value::list();
  // A goal gets its entry with its first finisher, so the keys are the goals reached.
  for (const auto& [id, finishers] : all.entries()) ids.add(id);
  return ids;
}
