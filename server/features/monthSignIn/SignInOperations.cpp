#include "database/DataReader.h"
#include "foundation/TimeUtil.h"
#include "server/core/Call.h"
#include "server/core/Operations.h"
#include "server/player/Bag.h"

namespace {

constexpr int kTakenAlready = 30002, kNotOpen = 30003;

// The day's record in "MonthCheckIn", as the game finds it too.
const Value& monthOf(const GameServer& server) {
  const int64_t day = server.now() - 5 * 3600;
  const Value& special = DataReader::getRecordById("MonthCheckIn", TimeUtil::remoteDate("MonthlySign%Y%m", day));
  return special ? special : DataReader::getRecordById("MonthCheckIn", TimeUtil::remoteDate("MonthlySign%m", day));
}

Value enterSignIn(Call&) { return {}; }

Value takeDailyReward(Call& call) {
  Value record = call.player["monthSignIn"]["record"];
  const int day = static_cast<int>(record.size());
  const std::string key = std::to_string(day);
  const int64_t status = record[key].asInt();
  const Value& month = monthOf(call.server);
  const int64_t vip = month["VIPDouble"][day - 1].asInt();
  const bool isDoubled = vip != 0, hasDouble = isDoubled && vip <= call.player["vipLevel"].asInt();
  call.require(day > 0, kNotOpen);
  call.require(status == 0 || (status == 1 && hasDouble), kTakenAlready);

  Value reward = month["dailyReward"][day - 1];
  if (status == 0 && hasDouble) reward.set("amount", reward["amount"].asInt() * 2);
  if (status == 0) call.player.add("monthSignIn.signInSum", 1);
  call.player.set("monthSignIn.record", record.set(key, isDoubled && !hasDouble ? 1 : 2));
  return Value::map({{"rewards", Bag::give(call.player, Value::list({reward}), call.server.now())}});
}

Value takeAccReward(Call& call) {
  Value taken = call.player["monthSignIn"]["accReward"];
  const Value& next = DataReader::getConfigValue("CheckInRewardTotal")[taken.size()];
  call.require(!next.isNothing() && call.integer("days", 0, 31) == next["Days"].asInt(), kTakenAlready);
  call.require(call.player["monthSignIn"]["signInSum"].asInt() >= next["Days"].asInt(), kNotOpen);
  call.player.set("monthSignIn.accReward", taken.add(next["Days"]));
  return Value::map({{"rewards", Bag::give(call.player, next["Reward"], call.server.now())}});
}

}  // namespace

extern const Operations kSignInOperations =
    Operations().on(12401, enterSignIn).on(12402, takeDailyReward).on(12403, takeAccReward);
