#pragma once

#include <algorithm>

#include "qel/gameplay/clubs/club/model/ClubTrainSpot.h"

// What the player has in the club's training: the spots where heroes train, how often the player has boosted other
// members' heroes today, and the members marked with a star.
class ClubPractice {
 public:
  // The members whom the player has marked with a star.
  const std::vector<std::string>& getStarPlayer() const { return _starPlayers; }
  bool hasStar(const std::string& rid) const { return std::ranges::count(_starPlayers, rid) > 0; }
  void addStarPlayer(const std::string& rid) {
    if (!hasStar(rid)) _starPlayers.push_back(rid);
  }
  void delStarPlayer(const std::string& rid) { std::erase(_starPlayers, rid); }
  void setStarPlayer(const Value& rids) {
    _starPlayers.clear();
    for (const Value& rid : rids.items()) addStarPlayer(rid.asText());
  }

  int getDailyGiveTimes() const { return _dailyGiveTimes; }
  void setDailyGiveTimes(int times) { _dailyGiveTimes = times; }

  // The player's own open spots, as the server last sent them.
  const std::vector<ClubTrainSpot>& getSpots() const { return _spots; }
  void setSpots(const Value& trainingHeroes) { _spots = ClubTrainSpot::readAll(trainingHeroes); }

 private:
  std::vector<std::string> _starPlayers;
  int _dailyGiveTimes = 0;
  std::vector<ClubTrainSpot> _spots;
};
