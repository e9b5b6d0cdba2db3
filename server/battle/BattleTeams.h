#pragma once

#include <string>

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// Makes the teams with which players fight. A team names only heroes and places, {waves: [{"4": "H001"}], sub: {"1":
// "H003"}}. The heroes' strength comes from the server's own records.
namespace BattleTeams {

struct Rules {
  // The id of a record of "BattleMatrix".
  std::string matrix = "Matrix_6";
  size_t mostWaves = 1;
  // Heroes of others whom the player may field: id to a record like those in "develop.heroes". They replace the
  // player's own heroes with these ids.
  Value lent;
  // If true, a wave may be empty, as in a team that is only saved.
  bool mayBeEmpty = false;
};
// Refuses a team from outside, unless it has only own or lent heroes, each of them once, keeps to the matrix, and has
// somebody in each wave. Returns the team without any other data that it held.
Value check(const Record& player, const Value& team, const Rules& rules);
inline Value check(const Record& player, const Value& team) { return check(player, team, Rules()); }
// Returns a team of the player's strongest heroes, as many as the record of "BattleMatrix" allows.
Value lineUpStrongest(const Record& player, const std::string& matrixId = "Matrix_6");
Value getMainTeam(const Record& player);
// Returns the team that the player has saved for a `TeamType`, or the main team if there is none.
Value getTeam(const Record& player, std::string_view teamType);

// What differs for a team in one battle.
struct Changes {
  // The `GameEnvType` of the battle, since some effects count in one mode only.
  std::string environment;
  // The lent heroes, as in `Rules`.
  Value lent;
  // The level that every hero counts as having; 0 for their own levels.
  int level = 0;
  // The factor for health, attack and defence.
  double factor = 1;
  // The share of their health that the heroes have left, 0 to 1: one number for all, or by hero id. Heroes with 0 stay
  // out.
  Value health;
  // The ids of passive skills that every fighter gets.
  Value extraSkills;
  // The team's `TeamType`, for effects that reach one team only.
  std::string teamType = "1";
  // A record of "SkillAttrEffect" that every fighter has in this battle.
  std::string effectId;
  // False for a battle that must be the same for every player: then the player's heritage and energy don't count.
  bool countsOwn = true;
  // More records like `effectId`. A record that is listed twice counts twice.
  Value effectIds;
};
// Returns the battle data of a team. It must have passed `check`.
Value build(const Record& player, const Value& team, const Changes& changes = {});

// Runs last for each fighter, and may change the fighter's record, for example by an event's buff.
inline const ServerHook<void(const Record& player, const Changes& changes, Value& fighter)> kFighter{
    "BattleTeams::kFighter"};

// Like `build`, for real-time battles, whose games name their team in the form of battle data. Refuses a team that
// isn't allowed.
Value buildFromBattleData(GameServer& server, const std::string& rid, const Value& battleData);

}  // namespace BattleTeams
