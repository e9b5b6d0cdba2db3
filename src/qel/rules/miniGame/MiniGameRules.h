#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "foundation/Value.h"

namespace MiniGameType {
inline constexpr std::string_view kPlaneWar = "PLANE", kJump = "JUMP", kProposal = "PROPOSAL";
}

// Where a mini-game is played.
enum class MiniGameEvn { kActivity = 1, kClub };

// What game and server agree on about all mini-games.
namespace MiniGameRules {

inline constexpr const char* kFeature = "MiniGame_System";
// The `Type` of the club plane war's rows in "Task".
inline constexpr int kClubTaskType = 28;

// The `doActivityType` of requests to an event with a mini-game.
inline constexpr int kBeginRun = 101, kFinishRun = 102, kBuyPlays = 103, kTakeScoreReward = 104;
// The `customType` of the request for the weekly reward in the club's plane war.
inline constexpr int kTakeWeeklyReward = 101;

// Returns the price of the n-th purchase of a day, from 1. The last price repeats.
inline int64_t getPrice(const Value& prices, int64_t purchase) {
  return prices[std::clamp<int64_t>(purchase, 1, std::max<int64_t>(1, std::ssize(prices.items()))) - 1].asInt();
}

inline int getRunnerStars(int64_t hurts) { return hurts <= 1 ? 3 : hurts <= 3 ? 2 : 1; }

// Returns a map of item ids and amounts as a list of rewards.
inline Value toRewardList(const Value& amounts) {
  Value rewards = Value::list();
  for (const auto& [code, amount] : amounts.entries())
    if (amount.asInt() > 0) rewards.add(Value::map({{"code", code}, {"amount", amount}}));
  return rewards;
}

inline void addAmount(Value& amounts, const Value& reward) {
  const std::string code = reward["code"].asText();
  amounts.set(code, amounts[code].asInt() + reward["amount"].asInt());
}

}  // namespace MiniGameRules
