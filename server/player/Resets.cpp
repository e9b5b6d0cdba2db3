#include "server/player/Resets.h"

#include "foundation/TimeUtil.h"
#include "qel/rules/ResetUtils.h"
#include "server/core/GameServer.h"
#include "server/player/Tasks.h"

namespace {

DateTime playerDate(const GameServer& server) { return TimeUtil::remoteDate(ResetUtils::toPlayerDay(server.now())); }

// The calendar has an entry for each day up to today; a new month begins an empty one.
void openSignInDay(GameServer& server, Record& player) {
  const DateTime today = playerDate(server);
  const int month = today.year * 100 + today.month;
  if (player["monthSignIn"]["month"].asInt() != month)
    player.set("monthSignIn", Value::map({{"month", month}, {"accReward", Value::list()}, {"signInSum", 0}}));
  Value record = player["monthSignIn"]["record"];
  for (int day = static_cast<int>(record.size()) + 1; day <= today.day; ++day) record.set(std::to_string(day), 0);
  player.set("monthSignIn.record", record);
}

struct TimeRecordReset {
  std::string_view resetId, record;
};
constexpr TimeRecordReset kTimeRecords[] = {
    {"BuyGold_BuyTime", "buyGold"},
    {"Power_BuyTime", "buyStamina"},
    {"Shop_BuyRefreshTime", "equipBuyTimes"},
};

}  // namespace

void Resets::begin(GameServer& server, Record& player) { openSignInDay(server, player); }

void Resets::run(GameServer& server, Record& player, std::string_view resetId) {
  if (resetId == "CheckIn_Reset") openSignInDay(server, player);
  if (resetId == "DailyTask_Activity") Tasks::restartDaily(player);
  for (const TimeRecordReset& entry : kTimeRecords)
    if (entry.resetId == resetId) player.set({"timeRecords", entry.record}, 0);
}
