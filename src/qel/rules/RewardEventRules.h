#pragma once

#include <algorithm>
#include <cmath>

#include "database/DataReader.h"

// What game and server agree on about the events that reward.
namespace RewardEventRules {

// Returns how much of an item a list of rewards holds.
inline int64_t countIn(const Value& rewards, std::string_view itemId) {
  int64_t amount = 0;
  for (const Value& reward : rewards.items())
    if (reward["code"].text() == itemId) amount += reward["amount"].asInt();
  return amount;
}

// Returns a carnival's score: the amount of its score item that the claimed tasks of this run have paid.
inline int64_t countCarnivalScore(const Value& children, std::string_view scoreItem) {
  constexpr int kClaimed = 2;
  int64_t score = 0;
  for (const auto& [childId, child] : children.entries())
    for (const auto& [taskId, task] : child["taskList"].entries())
      if (task["taskStatus"] == kClaimed)
        score += countIn(DataReader::getRecordById("ActivityTask", taskId)["Reward"], scoreItem);
  return score;
}

// Returns the last step of the diamond bowl, {rank, ratio, showType}, that the spent diamonds reach; the first if they
// reach none.
inline const Value& findBowlStep(const Value& steps, int64_t spent) {
  const Value* reached = &steps[0];
  for (const Value& step : steps.items())
    if (step["rank"].asInt() <= spent) reached = &step;
  return *reached;
}

inline int64_t getBowlSavings(const Value& steps, int64_t spent) {
  const int64_t perMille = std::llround(findBowlStep(steps, spent)["ratio"].asNumber() * 1000);
  return spent * perMille / 1000;
}

// Returns the last tier, {Rank: [lowest amount], Reward}, that the amount in the newcomer's jar of wishes reaches; the
// first if it reaches none.
inline const Value& findWishTier(const Value& tiers, int64_t amount) {
  const Value* reached = &tiers[0];
  for (const Value& tier : tiers.items())
    if (tier["Rank"][0].asInt() <= amount) reached = &tier;
  return *reached;
}

inline double getBargainFactor(const Value& factors, int64_t friends) {
  return friends <= 0 ? 1 : factors[std::min(static_cast<size_t>(friends), factors.size()) - 1].asNumber(1);
}

inline int64_t getBargainPrice(int64_t fullPrice, double factor) {
  return std::llround(static_cast<double>(fullPrice) * factor);
}

inline constexpr size_t kBargainCodeLength = 8;

inline constexpr int kMedalStudent = 1, kMedalMaster = 2;
inline constexpr int64_t kMedalExpOfLevel = 100;
inline constexpr const char* kMedalExpItem = "IM_MedalExp";

// Returns the medal offers that the player can buy now. `offers` holds three: the master medal alone, the master medal
// with some levels, and only these levels, for players who have bought the medal alone. An offer with more levels than
// `levelsLeft` isn't sold.
inline Value listMedalOffers(const Value& offers, bool isMaster, const Value& boughtPayIds, int64_t levelsLeft) {
  const bool tookItAlone = boughtPayIds.size() == 1 && boughtPayIds[0] == offers[0]["pay"];
  Value sold = Value::list();
  for (size_t i = 0; i < offers.size(); ++i)
    if ((isMaster ? tookItAlone && i == 2 : i < 2) && offers[i]["levels"].asInt() <= levelsLeft) sold.add(offers[i]);
  return sold;
}

}  // namespace RewardEventRules
