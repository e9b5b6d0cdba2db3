#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/heroes/TeamRecord.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"
#include "server/core/Record.h"
#include "server/features/contests/wof/MapTasks.h"

// The player's teams on the world map, and the hit points and stamina of their heroes. Teams count from 1. A wave maps
// positions to hero ids.
class MapForce {
 public:
  explicit MapForce(Record& player) : _player(player), _tasks(player) {}

  // Describes the hero on the lowest position that is taken: {rid, nickname, heroId, quality, star, model}.
  static Value describeLead(const Record& player, const Value& wave);

  Value getWave(int team) const { return TeamRecord::fromValue(getTeam(team)).getWave(0); }
  std::vector<std::string> getHeroIds(int team) const;
  WOFCell getLocation(int team) const { return WOFCell::of(getTeam(team)["location"]); }
  WOFTeamState getState(int team) const;
  bool isUnlocked(int team) const;
  bool isOnTheWay(int team) const;
  void requireAtHome(int team) const;
  // Returns the number of teams that are stationed in the fort, or on their way to it.
  int countTeamsAt(WOFCell fort) const;
  double getSpeed() const;
  int64_t getHp(const std::string& heroId) const { return getFighter(heroId)["hp"].asInt(); }
  int64_t getMissingHp(const std::string& heroId) const { return getFighter(heroId)["hpMax"].asInt() - getHp(heroId); }

  // Sets teams. `teams` maps a team's number to {waves}. Refuses the call if the rules don't allow it. A team that
  // doesn't change is accepted even while it is away.
  void arrange(const Value& teams);
  void fillWithStrongest(int team, size_t count);
  void setLocation(int team, WOFCell cell);
  void setHp(const std::string& heroId, int64_t hp);
  void spendStamina(int team, int64_t nowMs);
  // Puts all teams back home, with all heroes healed and rested.
  void callHome();
  // Writes what follows from marches, research and other changes: which teams are unlocked, and the state and speed of
  // each hero.
  void renew();

 private:
  Value getTeam(int team) const { return _player["playerForce"]["teams"][std::to_string(team)]; }
  Value getFighter(const std::string& heroId) const { return _player["playerForce"]["fighters"][heroId]; }
  void setWave(int team, const Value& wave);
  void setOfTeam(int team, std::string_view field, const Value& value);
  void setOfFighter(const std::string& heroId, std::string_view field, const Value& value);
  bool isMarching(int team) const;
  bool hasTask(const std::string& heroId, WOFScheduleTaskType type) const { return _tasks.has(type, "heroId", heroId); }
  WOFFighterState getFighterState(const std::string& heroId, int team) const;
  Value checkWave(const Value& team) const;
  void replaceWave(int team, const Value& wave);
  void rest(const std::string& heroId);

  Record& _player;
  MapTasks _tasks;
};
