#pragma once

#include <array>
#include <string>

#include "foundation/Value.h"
#include "qel/rules/PageantRules.h"

// A heroine on one side of a round.
class BeautyPageantRoundPlayer {
 public:
  void synchronize(const Value& data) {
    _heroId = data["heroId"].asText();
    _popularity = data["popularity"].asInt();
  }
  // Returns "" while the heroine is undecided.
  const std::string& getHeroId() const { return _heroId; }
  int64_t getPopularity() const { return _popularity; }

 private:
  std::string _heroId;
  int64_t _popularity = 0;
};

// A round of the contest: two heroines, a vote, and the player's share in it.
class BeautyPageantRound {
 public:
  void synchronize(const Value& data, const Value& share);

  const std::string& getId() const { return _id; }
  // Returns the round's record of "FlowerRound".
  const Value& getConfig() const;
  const BeautyPageantRoundPlayer& getPlayerBySideId(int sideId) const { return _players[sideId == 2]; }
  BeautyPageantPKResult getPlayerResult(std::string_view heroId) const;
  const PageantRules::RoundTimes& getTimes() const { return _times; }
  int64_t getStartTime() const { return _times.start; }
  int64_t getSleepTime() const { return _times.sleep; }
  std::string getRandomBubbleId() const;

  // What the player has given to both sides together, and the rewards for it. Steps count from 1.
  int64_t getScore() const { return _share["score"].asInt(); }
  bool isStepTaken(int64_t step) const;
  bool hasScoreReward() const;

 private:
  std::string _id;
  std::array<BeautyPageantRoundPlayer, 2> _players;
  PageantRules::RoundTimes _times;
  int _winner = 0;
  Value _share;
};
