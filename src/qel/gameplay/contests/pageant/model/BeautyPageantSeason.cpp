/*
 * Holds a season's rounds and works out its states from their times. synchronize() replaces the
 * stored data, while the state methods ask the server's clock on every call. An answer can
 * therefore change between two calls without new data, so a caller that needs consistent answers
 * must keep the first one.
 */
#include "qel/gameplay/contests/pageant/model/BeautyPageantSeason.h"

#include <algorithm>

#include "qel/base/config/ConfigReader.h"
#include "qel/base/server/GameServerAgent.h"
#include "qel/rules/PageantRules.h"
#include "qel/rules/RankType.h"

void BeautyPageantSeason::synchronize(const Value& data) {
  _crossId = data["crossId"].asText();
  _index = data["season"].asInt();
  _startTime = data["startTime"].asInt();
  _endTime = data["endTime"].asInt();
  _dailyReward = data["dailyReward"].asInt32();
  _hasFreeRoses = data["hasFreeRoses"].isOn();
  const Value& rounds = data["rounds"];
  // Keeps one round even if the data has none, because front() and back() are called on the list
  // without a check.
  _rounds.resize(std::max<size_t>(1, rounds.size()));
  for (size_t i = 0; i < _rounds.size(); ++i) _rounds[i].synchronize(rounds[i], data["shares"][rounds[i]["id"].text()]);
}

bool BeautyPageantSeason::isCross() const {
  return ConfigReader::getRecordById("CrossBusiness", _crossId)["CrossConfig"]["IsCross"].isOn();
}

BeautyPageantSeasonState BeautyPageantSeason::getCurrentState() const {
  const int64_t now = GameServerAgent::remoteTimestamp();
  // The end is tested first, so a season past it is shut whatever its rounds say.
  if (now >= _endTime) return BeautyPageantSeasonState::kShut;
  if (now < getFirstVoteTime()) return BeautyPageantSeasonState::kForeshow;
  return isContestFinish() ? BeautyPageantSeasonState::kShow : BeautyPageantSeasonState::kCompete;
}

bool BeautyPageantSeason::canGetPreDailyReward() const {
  return getCurrentState() == BeautyPageantSeasonState::kForeshow && _dailyReward != kDailyRewardTaken;
}

std::vector<std::string> BeautyPageantSeason::getContestRoundIds() const {
  std::vector<std::string> ids;
  for (const BeautyPageantRound& round : _rounds) ids.push_back(round.getId());
  return ids;
}

const BeautyPageantRound* BeautyPageantSeason::getContestRound(std::string_view roundId) const {
  for (const BeautyPageantRound& round : _rounds)
    if (round.getId() == roundId) return &round;
  return nullptr;
}

BeautyPageantPKState BeautyPageantSeason::getContestRoundPKState(std::string_view roundId) const {
  const BeautyPageantRound* round = getContestRound(roundId);
  // An unknown round id counts as closed.
  return round ? round->getTimes().getStateAt(GameServerAgent::remoteTimestamp()) : BeautyPageantPKState::kClose;
}

const BeautyPageantRound& BeautyPageantSeason::getCurrentRound() const {
  for (const BeautyPageantRound& round : _rounds)
    if (GameServerAgent::remoteTimestamp() < round.getTimes().over) return round;
  return _rounds.back();
}

int64_t BeautyPageantSeason::getCurrentRoundCountdown() const {
  const PageantRules::RoundTimes& times = getCurrentRound().getTimes();
  const int64_t now = GameServerAgent::remoteTimestamp();
  // The times run in order, so the first one still ahead is the next change. With a vote at 100,
  // sleep at 200 and the clock at 130, this gives 70.
  for (const int64_t next : {times.start, times.vote, times.sleep, times.over})
    if (now < next) return next - now;
  return -1;
}

int BeautyPageantSeason::getFansRankType(int category) const {
  // A season on a single server has one fans ranking, so the category matters just for a cross
  // season.
  if (isSingle()) return RankType::kBeautyPageantFans;
  return category == BeautyPageantRankCategory::kServer ? RankType::kBeautyPageantFansServer
                                                        : RankType::kBeautyPageantFansPerson;
}
