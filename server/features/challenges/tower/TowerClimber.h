#pragma once

#include "server/features/challenges/tower/TowerPhase.h"

// A player in the tower. The state is in the player's "playerTower". Each of its keys is written as a whole, since the
// game replaces it as a whole.
class TowerClimber {
 public:
  // Returns the player's state as it is today. If a day, phase or season has ended since the last call, begins the new
  // one, and sends by mail the rewards that the player can no longer take.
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
  // Returns the stars won on the floor where the player stands, or 0 if its enemy isn't beaten.
  int getFloorStars() const;

  // Puts the player on floor 1. `lastFloor` is the floor that the player reached on the last day on which they climbed.
  void beginDay(int lastFloor);

  static constexpr std::string_view kKey = "playerTower";

 private:
  explicit TowerClimber(Record& player);
  void beginSeason();
  void beginPhase();

  Record& _player;
  TowerPhase _phase;
};
