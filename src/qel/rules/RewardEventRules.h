#pragma once

#include <algorithm>
#include <cmath>

#include "database/DataReader.h"

// What game and server agree on about the events that reward.
namespace RewardEventRules {

// How much of an item a list of rewards holds.
inline int64_t countIn(const Value& rewards, std::string_view itemId) {
  int64_t amount = 0;
  for (const Value& reward : rewards.items())
    if (reward["code"].text() == itemId) amount += reward["amount"].asInt();
  return amount;
}

// A carnival's score is what the claimed tasks of this run have paid in its score item.
inline int64_t countCarnivalScore(const Value& children, std::string_view scoreItem) {
  constexpr int kClaimed = 2;
  int64_t score = 0;
  for (const auto& [childId, child] : children.entries())
    for (const auto& [taskId, task] : child["taskList"].entries())
      if (task["taskStatus"] == kClaimed)
        score += countIn(DataReader::getRecordById("ActivityTask", taskId)["Reward"], scoreItem);
  return score;
}

// The last of the bowl's steps, each {rank, ratio, showType}, that so many spent diamonds reach.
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

// The last of the tiers, each {Rank: [lowest amount], Reward}, that the wishes reach; the first in any case.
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

// The master medal comes alone or with levels; who took it alone may have the levels for the difference. None is sold
// that would go beyond the top.
inline Value listMedalOffers(const Value& offers, bool isMaster, const Value& boughtPayIds, int64_t levelsLeft) {
  const bool tookItAlone = boughtPayIds.size() == 1 && boughtPayIds[0] == offers[0]["pay"];
  Value sold = Value::list();
  for (size_t i = 0; i < offers.size(); ++i)
    if ((isMaster ? tookItAlone && i == 2 : i < 2) && offers[i]["levels"].asInt() <= levelsLeft) sold.add(offers[i]);
  return sold;
}

}  // namespace RewardEventRules
