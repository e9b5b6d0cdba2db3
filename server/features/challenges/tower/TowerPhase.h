#pragma once

#include "server/world/Calendar.h"

// A phase of the tower, at its place in the calendar. The seasons 1 to 3 take turns; `getTime().run` tells one season 2
// from the next.
class TowerPhase {
 public:
  static constexpr const char* kCalendarRow = "Tower";

  // What the achievement and the leaderboard of a phase count.
  enum class Goal { kNone, kFloors, kFlawlessWins, kScore, kHeroesBeaten, kStars, kBestDay, kBoxes };

  explicit TowerPhase(CalendarPhase time);
  static TowerPhase at(int64_t time) { return TowerPhase(Calendar::at(kCalendarRow, time)); }

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  const CalendarPhase& getTime() const { return _time; }
  int getSeasonId() const { return Value(_time.variant).asInt32(); }
  // Returns all phases of this phase's season, in their order.
  std::vector<TowerPhase> listSeason() const;

  bool isRest() const { return getGoal() == Goal::kNone; }
  Goal getGoal() const;
  bool ranksClubs() const;
  // True if an enemy who has won a fight keeps the wounds from it.
  bool keepsEnemyWounds() const { return _config["KeepsEnemyWounds"].isOn(); }

  int getTopFloor() const { return static_cast<int>(_config["LevelIndex"].size()); }
  // Returns the floor's record of "TowerChallenge". `index` counts from 1.
  const Value& getFloor(int index) const;

 private:
  CalendarPhase _time;
  std::string _id;
  Value _config;
};
