#pragma once

#include "foundation/TimeUtil.h"
#include "qel/rules/ActivityRules.h"
#include "qel/rules/RewardEventRules.h"
#include "qel/rules/Rewards.h"
#include "server/features/events/activity/Activities.h"
#include "server/player/Payout.h"
#include "server/player/Shares.h"

// What the events that reward have in common.
namespace RewardEvents {

inline constexpr int kNoSuchCode = 52450, kOwnCode = 52451, kBoundAlready = 52452, kNoFriendPlace = 52453;
inline constexpr int kWordWaits = 52454, kNoHelpWanted = 52455, kFriendIsAway = 52456;

// Gives the rewards, and returns the whole answer to the request.
inline Value pay(Record& player, const Value& rewards) {
  return Value::map({{"reward", Payout::give(player, rewards)}});
}

inline void chargeDiamonds(Record& player, int64_t price) {
  if (price > 0) Payout::charge(player, Payout::one("IR_Diamond", price));
}

// Some events pay out in their last days, as many as `showTimeLength` says. Returns when these begin, in server
// seconds.
inline int64_t getPayoutStart(const RunningActivity& activity) {
  return activity.getEndTime() - activity.getSetting("showTimeLength").asInt() * ActivityRules::kDaySeconds;
}
inline bool isPayingOut(const RunningActivity& activity) {
  return activity.player.getServer().now() >= getPayoutStart(activity);
}
// Tells the game when the payout begins, as a date under "ReceiveRewardStart".
inline void announcePayout(RunningActivity& activity) {
  activity.set("config.ReceiveRewardStart", TimeUtil::remoteDate("%Y-%m-%d %H:%M:%S", getPayoutStart(activity)));
}

// Returns the server time at which it is `clock` ("12:00") on that day of the run.
inline int64_t getTimeOnDay(const RunningActivity& activity, int64_t day, std::string_view clock) {
  return activity.getStartTime() + (day - 1) * ActivityRules::kDaySeconds + TimeUtil::getSecByString(clock) -
         kGameDay.hour * 3600;
}

// Marks the event as one with nothing left to take. The hub then lists it no more.
inline void finish(RunningActivity& activity) { activity.set("config.isFinished", true); }

}  // namespace RewardEvents
