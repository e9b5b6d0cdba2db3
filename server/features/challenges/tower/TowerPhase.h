#pragma once

#include "server/world/Calendar.h"

// A phase of the tower in its place on the calendar. Seasons take turns; `run` tells one season 2 from the next.
class TowerPhase {
 public:
  static constexpr const char* kCalendarRow = "Tower";

  // What its achievement and its leaderboard count.
  enum class Goal { kNone, kFloors, kFlawlessWins, kScore, kHeroesBeaten, kStars, kBestDay, kBoxes };

  explicit TowerPhase(CalendarPhase time);
  static TowerPhase at(int64_t time) { return TowerPhase(Calendar::at(kCalendarRow, time)); }

  const std::string& getId() const { return _id; }
  const Value& getConfig() const { return _config; }
  const CalendarPhase& getTime() const { return _time; }
  int getSeasonId() const { return Value(_time.variant).asInt32(); }
  // All of its season, in their order.
  std::vector<TowerPhase> listSeason() const;

  bool isRest() const { return getGoal() == Goal::kNone; }
  Goal getGoal() const;
  bool ranksClubs() const;
  // An enemy keeps the wounds of a fight that he has won.
  bool keepsEnemyWounds() const { return _config["KeepsEnemyWounds"].isOn(); }

  int getTopFloor() const { return static_cast<int>(_config["LevelIndex"].size()); }
  // The record of "TowerChallenge", from 1.
  const Value& getFloor(int index) const;

 private:
  CalendarPhase _time;
  std::string _id;
  Value _config;
};
