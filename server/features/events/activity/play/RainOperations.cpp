// The rain of red packets, which falls in waves at set times of the day.

#include <algorithm>

#include "database/DataReader.h"
#include "foundation/TimeUtil.h"
#include "qel/rules/ActivityPlayRules.h"
#include "qel/rules/Rewards.h"
#include "server/features/events/activity/Activities.h"
#include "server/features/events/activity/play/WinLog.h"
#include "server/player/Payout.h"

namespace {

constexpr int64_t kMostPacketsAWave = RainRules::kSeconds * RainRules::kPacketsASecond;

void announceCatches(RunningActivity& rain) {
  rain.set("announce", WinLog(rain, "timeMills").list([](Random& random) {
    return Value::map({{"count", random.random(35, 85)}});
  }));
}

void beginRainDay(RunningActivity& rain) {
  rain.set("mainId", rain.getSetting("mainId"));
  rain.set("gameTimes", Value::map());
  rain.set("isJoinLast", false);
  rain.set("falling", "");
}

// The wave counts as joined only once its catch is paid, so a player who is cut off may join it again.
Value joinWave(Call& call, RunningActivity& rain) {
  const Value waves = rain.getSetting("gameTime");
  const int64_t now = call.server.now();
  const auto wave = std::ranges::find_if(waves.items(), [now](const Value& times) {
    return TimeUtil::isTimeInScope(now, times[0].text(), times[1].text());
  });
  call.require(wave != waves.items().end() && !TimeUtil::isSameDay(now, rain.getEndTime()), GS_WRONG_TIME);
  const std::string key = std::to_string(wave - waves.items().begin());
  call.require(!rain.get("gameTimes").has(key), GS_TAKEN_ALREADY);
  rain.set("falling", key);
  return {};
}

Value payCatch(Call& call, RunningActivity& rain) {
  const std::string wave = rain.get("falling").asText();
  call.require(!wave.empty(), GS_NOT_OPEN);
  rain.set("falling", "");
  rain.set({"gameTimes", wave}, 1);
  rain.set("isJoinLast", Value(wave).asInt() + 1 == std::ssize(rain.getSetting("gameTime")));
  const Value& library = DataReader::requireRecordById("RedPocketRainMain", rain.get("mainId").asText());
  const Value& caught = call.map("caught", 20);
  int64_t ordinary = 0, all = 0;
  Value lists = Value::list();
  for (const auto& [id, amount] : caught.entries()) {
    const bool isOrdinary = std::ranges::count(library["RainConfig"].items(), id, &Value::asText) > 0;
    const int64_t most = isOrdinary ? kMostPacketsAWave - ordinary : std::ssize(library["SpecialRefresh"][id]);
    const int64_t count = Parameters(caught).integer(id, 1, most);
    if (isOrdinary) ordinary += count;
    all += count;
    lists.add(Payout::times(DataReader::requireRecordById("RedPocketRain", id)["Reward"], double(count)));
  }
  if (all > 0) WinLog(rain, "timeMills").note(Value::map({{"count", all}}));
  announceCatches(rain);
  return Value::map({{"rewards", Payout::give(call.player, Rewards::merge(lists))}});
}

}  // namespace

extern const Operations kRainOperations = Operations()
                                              .on(Activities::kBegin, "REDPACKRAIN", beginRainDay)
                                              .on(Activities::kNewDay, "REDPACKRAIN", beginRainDay)
                                              .on(Activities::kRefresh, "REDPACKRAIN", announceCatches)
                                              .on(Activities::kAct, "REDPACKRAIN:101", joinWave)
                                              .on(Activities::kAct, "REDPACKRAIN:102", payCatch);
