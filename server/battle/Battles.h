#pragma once

#include <string>

#include "qel/battle/session/DualPlayerBattleSession.h"
#include "server/battle/FoughtBattle.h"
#include "server/core/Record.h"
#include "server/core/ServerHook.h"

// The server never relies on a game to say who has won. It hands out teams and seeds, and fights every battle itself.
//
// A battle is a `Value` that holds all that its session is made from: {session, logicSeed, dataSeed, ...}.
//
//   Value enter(Call& call) {
//     const Value team = BattleTeams::build(call.player, BattleTeams::check(call.player, call["team"]));
//     return Value::map({{"battleData", Battles::begin(call.player, "tower", Battles::atPoint(pointId, team))}});
//   }
//   Value finish(Call& call) {
//     const FoughtBattle fought = Battles::finish(call.player, "tower", call["resultData"]);
//     if (fought.hasWon()) ...
namespace Battles {

// Makes the session for a battle. The key is the battle's `session`. For modes with a session class of their own.
inline const ServerHook<Ref<DualPlayerBattleSession>(const Value& battle)> kSession{"Battles::kSession",
                                                                                    HookName::kOneForEachKey};

// Returns the fields with the session's name and new seeds.
Value make(std::string_view session, Value fields);
// Returns a battle for a `StageBattleSession`: {pointId, table, playerData}.
Value atPoint(const std::string& pointId, const Value& playerData, const std::string& table = "StagePoint");
// The rules of a battle for a `TeamsBattleSession`. Use such a battle only with `fight`, since its two sides draw from
// the same random numbers.
struct Rules {
  std::string battleConfig = "Battle_Pvp", matrix = "Matrix_6";
  Value aiRules = Value::list({"AI_Player"});
  Value victoryConditions, environments;
};
Value between(const Value& attackerData, const Value& defenderData, const Rules& rules);

// Fights the battle at once, with both sides automatic and without records.
FoughtBattle fight(const Value& battle);

// Begins a battle that the player is to fight on side A, and returns it for the answer. A player has one open battle;
// this one replaces any other. `modeData` stays on the server until `finish`.
Value begin(Record& player, std::string_view mode, const Value& battle, const Value& modeData = {});
// Closes the player's open battle and fights it again from the summary that the game's session has sent, of which
// `result` and `opData` are read. If the player has won, this pays the loot that fell in the battle. Refuses the
// request if no battle of that mode is open, if the result differs, or if the enemies didn't play as they do by
// themselves; and with `GS_KickOut` if the player was away for hours.
FoughtBattle finish(Record& player, std::string_view mode, const Value& summary);
// Closes the player's open battle without a fight. Returns {battle, modeData}, or `Value()` if no battle of that mode
// is open.
Value leave(Record& player, std::string_view mode);
Value findOpen(const Record& player, std::string_view mode);
// True if the player was away from the battle for hours, so that `finish` refuses it. Time in which this server slept
// doesn't count.
bool hasExpired(const Record& player, const Value& open);

// Returns the battle's session, built but not yet begun.
Ref<DualPlayerBattleSession> makeSession(const Value& battle, bool isRecorded = false);
// Returns the summary that a game would send if it had played the battle automatically. For townsfolk and tests.
Value playAutomatically(const Value& battle);

}  // namespace Battles
