#pragma once

#include "server/features/challenges/tower/TowerPhase.h"

// A player in the tower as it stands now: his `playerTower`. Each key of it is written whole, and the game replaces
// it whole.
class TowerClimber {
 public:
  // If a day, a phase or a season has ended since he was last here, the new one begins for him, and what he left
  // untaken comes by mail.
  static TowerClimber catchUp(Record& player);

  Record& getPlayer() const { return _player; }
  GameServer& getServer() const { return _player.getServer(); }
  const TowerPhase& getPhase() const { return _phase; }

  RecordValue operator[](std::string_view key) const { return _player.get({kKey, key}); }
  void set(std::string_view key, const Value& value) { _player.update({kKey, key}, value); }
  int64_t add(std::string_view key, int64_t count) { return _player.add({kKey, key}, count); }
  void setEntry(std::string_view key, std::string_view entry, const Value& value);
  void append(std::string_view key, const Value& item);

  int getFloorIndex() const { return (*this)["floorIndex"].asInt32(); }
  const Value& getFloor() const { return _phase.getFloor(getFloorIndex()); }
  // Of the floor that he stands on; 0 until its enemy is beaten.
  int getFloorStars() const;

  // He has come so far on the last day on which he climbed.
  void beginDay(int lastFloor);

  static constexpr std::string_view kKey = "playerTower";

 private:
  explicit TowerClimber(Record& player);
  void beginSeason();
  void beginPhase();

  Record& _player;
  TowerPhase _phase;
};
