#include "server/features/events/activity/play/WinLog.h"

#include <algorithm>

#include "foundation/Lots.h"
#include "server/core/GameServer.h"
#include "server/world/Townsfolk.h"

namespace {

constexpr int64_t kLoggedWins = 10, kTownWinMs = 4 * 60 * 1000;

}  // namespace

Ref<Record> WinLog::findRecord() const {
  return _activity.player.getServer().getStore().findOrMake("winLog", std::string(_activity.getRealId()));
}

Value WinLog::getNoted() const {
  const Ref<Record> record = findRecord();
  return (*record)["run"] == _activity.getRun() ? Value((*record)["wins"]) : Value::list();
}

// The wins of persons get odd times and those of townsfolk even ones, so that no two are equal.
void WinLog::note(Value win) {
  Value wins = getNoted();
  const int64_t last = wins.empty() ? 0 : wins[wins.size() - 1][_timeKey].asInt();
  win.set(_timeKey, std::max(_activity.player.getServer().nowMs() | 1, last + 2));
  wins.add(win.set("nickname", _activity.player["nickname"]));
  if (std::ssize(wins) > kLoggedWins) wins.eraseAt(0);
  const Ref<Record> record = findRecord();
  record->update("run", _activity.getRun());
  record->set("wins", wins);
}

Value WinLog::list(const Callback<Value(Random&)>& makeTownWin) const {
  const Value noted = getNoted();
  std::vector<Value> wins(noted.items().begin(), noted.items().end());
  const int64_t present = _activity.player.getServer().nowMs() / kTownWinMs;
  const int64_t first = std::max(present - kLoggedWins + 1, _activity.getStartTime() * 1000 / kTownWinMs + 1);
  for (int64_t period = first; period <= present; ++period) {
    Random random = Townsfolk::getRandom(_activity.getRealId(), "winLog", period);
    Value win = makeTownWin(random);
    win.set("nickname", Lots::pick(Townsfolk::getAll(), random).nickname);
    wins.push_back(win.set(_timeKey, period * kTownWinMs));
  }
  std::ranges::sort(wins, {}, [this](const Value& win) { return win[_timeKey].asInt(); });
  return Value::takeList(std::span(wins).last(std::min<size_t>(wins.size(), kLoggedWins)));
}
