/*
 * Merges incoming data into the state of the egg event and turns its log into lines of markup.
 * Eggs and log lines are kept in maps by number and by time, so repeated data updates an egg or
 * skips a known line. The lines not yet shown are gathered in a separate list, which has to be
 * rebuilt whenever a line is marked as shown.
 */
#include "qel/gameplay/events/activity/play/eggs/GoldEggActivity.h"

#include <algorithm>

#include "engine/files/UserDefaults.h"
#include "qel/assets/style/Fonts.h"
#include "qel/assets/style/Markup.h"
#include "qel/base/text/Strings.h"

namespace {

// Gives an empty value if no entry has the key, so the callers' fallbacks keep the old number.
Value findFirstField(const Value& entries, std::string_view key) {
  for (const Value& entry : entries.items())
    if (entry.has(key)) return entry[key];
  return {};
}

}  // namespace

void GoldEggFlow::synchronize(const Value& entry) {
  if (!entry.has("rewards")) return;
  const Value& reward = entry["rewards"][0];
  // The line is later parsed as markup, so the nickname is escaped; otherwise signs in a name
  // would be read as tags. Only the first reward is told.
  _content = Strings::get(reward["code"] == "IR_Gold" ? "GoldenEggGold_UI15" : "GoldenEggDiamond_UI15",
                          {{"num", entry["rate"]},
                           {"NAME", GameStyle::escapeMarkup(entry["nickname"].text())},
                           {"fontName", DEFAULT_TTF_FONT},
                           {"num1", reward["amount"]}});
}

void GoldEggActivity::synchronize(const Value& data) {
  if (!data) return;
  TaskActivity::synchronize(data);
  for (const auto& [position, entry] : data["eggList"].entries()) {
    // The data counts eggs from 0 and the map from 1: position "0" becomes egg 1. An egg that is
    // already there is updated in place.
    const int index = Value(position).asInt32() + 1;
    refreshEggData(_eggMap.try_emplace(index, Egg{index}).first->second, entry);
  }
  _curGotHummerNum = findFirstField(data["hummerTaskList"], "hummerNum").asInt32(_curGotHummerNum);
  _todayIncomeNum = findFirstField(data["dailyRewards"], "amount").asInt(_todayIncomeNum);
  _playTimes = data["playTimes"].asInt32(_playTimes);
  if (data.has("logs")) synchronizeFlow(data["logs"]);
}

void GoldEggActivity::refreshEggData(Egg& egg, const Value& entry) {
  egg.rate = entry["rate"].asNumber(egg.rate);
  egg.open = entry["open"].asFlag(egg.open);
}

void GoldEggActivity::synchronizeFlow(const Value& logs) {
  const int64_t lastShown = Value(UserDefaults::getText(getLastFlowKey())).asInt();
  for (const Value& entry : logs.items()) {
    const int64_t id = entry["createMillis"].asInt();
    // The time of creation is the id. Lines up to the last one shown on this device are skipped,
    // and known ones keep their `_hasPlayed` mark. Two entries of the same millisecond count as
    // one.
    if (id > lastShown && !_flowMap.contains(id)) (_flowMap[id] = make<GoldEggFlow>(id))->synchronize(entry);
  }
  refreshShowFlowList();
}

void GoldEggActivity::refreshShowFlowList() {
  _showFlowList.clear();
  // The map is sorted by time, which puts the oldest line first.
  for (const auto& [id, flow] : _flowMap)
    if (!flow->getHasPlayed()) _showFlowList.push_back(flow);
}

int GoldEggActivity::getOpenedEggsNum() const {
  return static_cast<int>(std::ranges::count_if(_eggMap, [](const auto& entry) { return entry.second.open; }));
}
