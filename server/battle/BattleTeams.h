#pragma once

#include <string>

#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// What a player fights with. A team names heroes and places, {waves: [{"4": "H001"}], sub: {"1": "H003"}}; their
// strength comes from the server's own records.
namespace BattleTeams {

struct Rules {
  // A record of "BattleMatrix".
  std::string matrix = "Matrix_6";
  size_t mostWaves = 1;
  // Heroes of others that he may field: id to a record like those in "develop.heroes". They stand in for his own.
  Value lent;
  // For a team that is only put by.
  bool mayBeEmpty = false;
};
// Refuses a team from outside unless it has only own or lent heroes, each once, within the matrix, and somebody in
// each wave. Gives it without whatever else it held.
Value check(const Record& player, const Value& team, const Rules& rules);
inline Value check(const Record& player, const Value& team) { return check(player, team, Rules()); }
// His strongest heroes, as many as a record of "BattleMatrix" takes.
Value lineUpStrongest(const Record& player, const std::string& matrixId = "Matrix_6");
Value getMainTeam(const Record& player);
// His saved team of a `TeamType`; the main team while he has saved none.
Value getTeam(const Record& player, std::string_view teamType);

struct Changes {
  // Where it fights: effects may count only there.
  std::string environment;
  Value lent;
  // Every hero as if he had this level.
  int level = 0;
  // For health, attack and defence.
  double factor = 1;
  // What is left of their health, 0 to 1: one share for all, or by hero id. The fallen stay out.
  Value health;
  // Ids of passive skills that everybody gets.
  Value extraSkills;
  // For effects that reach one team only.
  std::string teamType = "1";
  // A record of "SkillAttrEffect" that everybody has in this battle.
  std::string effectId;
  // Off where a battle must be the same for every player: his heritage and his energy stay out.
  bool countsOwn = true;
  // More of them; one that is named twice counts twice.
  Value effectIds;
};
// The battle data of a team that is sound.
Value build(const Record& player, const Value& team, const Changes& changes = {});

// May change each fighter record, after all else: an event's buff.
inline const ServerHook<void(const Record& player, const Changes& changes, Value& fighter)> kFighter{
    "BattleTeams::kFighter"};

// For real-time battles, whose games name their team in the form of battle data.
Value buildFromBattleData(GameServer& server, const std::string& rid, const Value& battleData);

}  // namespace BattleTeams
