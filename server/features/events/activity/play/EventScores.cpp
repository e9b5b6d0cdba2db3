/*
 * Finds which of a player's event runs count a deed, by comparing it with a list taken from the
 * Activity table.
 */
#include "server/features/events/activity/play/EventScores.h"

#include <algorithm>

#include "database/DataReader.h"

std::vector<EventScores::Counted> EventScores::listCounted() const {
  std::vector<Counted> counted;
  for (const auto& [id, row] : DataReader::getDataTable("Activity").entries())
    if (const Value& config = row["ActivityConfig"]; std::ranges::count(_types, row["Type"].text()) && config["deed"])
      counted.push_back({id, config["deed"].text(), config["subject"].text()});
  return counted;
}

std::vector<RunningActivity> EventScores::findRuns(const Deeds::Deed& deed) const {
  // The table is searched at the first deed only, and the list is then kept. An event without a
  // subject matches every subject.
  if (!_counted) _counted = listCounted();
  std::vector<RunningActivity> runs;
  for (const Counted& event : *_counted)
    if (event.deed == deed.name && (event.subject.empty() || event.subject == deed.subject))
      if (const auto run = Activities::find(deed.player, event.realId)) runs.push_back(*run);
  return runs;
}
