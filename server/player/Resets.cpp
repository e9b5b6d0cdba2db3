/*
 * A "reset" record for each player holds the time of the last check, the earliest time at which a
 * row is due, and the ids not yet reported. `runDue` goes through the rows only once that time has
 * come, and `takeNews` hands over the ids and clears them.
 */
#include "server/player/Resets.h"

#include "database/DataReader.h"
#include "qel/rules/ResetUtils.h"
#include "server/core/GameServer.h"

namespace {

Ref<Record> findResetsOf(const Record& player) {
  return player.getServer().getStore().findOrMake("reset", player.getId());
}

// Starts just after `time`, so that a reset at that very moment isn't found again. A row without a
// next time is never the earliest.
int64_t findResetAfter(int64_t time, const Value& row) {
  return ResetUtils::getNextRefreshTime(time + 1, row["ResetSystem"]).value_or(INT64_MAX);
}

}  // namespace

void Resets::plan(Record& player) {
  const Ref<Record> state = findResetsOf(player);
  const int64_t checkedAt = (*state)["checkedAt"].asInt(player.getServer().now());
  int64_t next = INT64_MAX;
  for (const auto& [id, row] : DataReader::getDataTable("Reset").entries())
    next = std::min(next, findResetAfter(checkedAt, row));
  state->update("checkedAt", checkedAt);
  state->update("nextAt", next);
}

bool Resets::runDue(Record& player) {
  const Ref<Record> state = findResetsOf(player);
  if (!state->getData().has("nextAt")) plan(player);
  // `last` must be read before `checkedAt` moves on. With `last` 100 and `now` 200, a row next due
  // at 150 runs, and one at 250 doesn't.
  const int64_t now = player.getServer().now(), last = (*state)["checkedAt"].asInt();
  if (now < (*state)["nextAt"].asInt()) return false;
  state->set("checkedAt", now);
  plan(player);
  Value news = (*state)["due"];
  for (const auto& [id, row] : DataReader::getDataTable("Reset").entries()) {
    if (findResetAfter(last, row) > now) continue;
    kAt.run(id, player);
    if (std::ranges::count(news.items(), Value(id)) == 0) news.add(id);
  }
  state->set("due", news);
  return true;
}

Value Resets::takeNews(Record& player) {
  const Ref<Record> state = findResetsOf(player);
  const Value news = (*state)["due"];
  state->erase("due");
  return news ? news : Value::list();
}
