#pragma once

#include <string>

#include "qel/battle/session/DualPlayerBattleSession.h"
#include "server/battle/FoughtBattle.h"
#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// The server believes no game who has won. It hands out teams and seeds, and fights every battle itself.
//
// A battle is a Value that holds all that its session is made of: {session, logicSeed, dataSeed, ...}.
//
//   Value enter(Call& call) {
//     const Value team = BattleTeams::build(call.player, BattleTeams::check(call.player, call["team"]));
//     return Value::map({{"battleData", Battles::begin(call.player, "tower", Battles::atPoint(pointId, team))}});
//   }
//   Value finish(Call& call) {
//     const FoughtBattle fought = Battles::finish(call.player, "tower", call["resultData"]);
//     if (fought.hasWon()) ...
namespace Battles {

// Key: a battle's `session`. For modes with a session class of their own.
inline const ServerHook<Ref<DualPlayerBattleSession>(const Value& battle)> kSession{"Battles::kSession",
                                                                                    HookName::kOneForEachKey};

// The fields, with the session's name and new seeds.
Value make(std::string_view session, Value fields);
// A StageBattleSession: {pointId, table, playerData}.
Value atPoint(const std::string& pointId, const Value& playerData, const std::string& table = "StagePoint");
// A TeamsBattleSession; only for `fight`, since its two sides draw from one generator.
struct Rules {
  std::string battleConfig = "Battle_Pvp", matrix = "Matrix_6";
  Value aiRules = Value::list({"AI_Player"});
  Value victoryConditions, environments;
};
Value between(const Value& attackerData, const Value& defenderData, const Rules& rules);

// At once, both sides automatic, without records.
FoughtBattle fight(const Value& battle);

// The player is to fight it on side A. He has one open battle: it replaces any other. `modeData` stays on the server
// until the finish. Gives the battle, for the answer.
Value begin(Record& player, std::string_view mode, const Value& battle, const Value& modeData = {});
// Fights his open battle again from the session's summary, of which it reads `result` and `opData`, and closes it. A
// won one pays the loot that fell in it. Refuses when none of that mode is open, when it comes out otherwise, or when
// the enemies didn't play as they do; and with `GS_KickOut` when the player was away for hours.
FoughtBattle finish(Record& player, std::string_view mode, const Value& summary);
// Closes it unfought. Gives {battle, modeData}; nothing when none of that mode is open.
Value leave(Record& player, std::string_view mode);
Value findOpen(const Record& player, std::string_view mode);
// He was away from it for hours, so its finish is refused. Time in which this server slept doesn't count.
bool hasExpired(const Record& player, const Value& open);

// Built, and not yet begun.
Ref<DualPlayerBattleSession> makeSession(const Value& battle, bool isRecorded = false);
// The summary that a game would send of it, had it played automatically: for townsfolk and tests.
Value playAutomatically(const Value& battle);

}  // namespace Battles
