#pragma once

#include "qel/rules/autoChess/BattleChessRules.h"
#include "server/world/Board.h"

// A player's season in battle chess: score, grade, card pool and the day's matches. It is in the player's
// "battleChess".
namespace BattleChessSeason {

inline constexpr std::string_view kKey = "battleChess";
// The type of the `Board` with the players' scores. Its sub id is the season's run.
inline constexpr int kBoard = 41900;

// Begins the first season of a player who has none yet.
void open(Record& player);
// Begins the new day or season if one has begun since the last call. The rewards of the season that the player last
// played in come by mail.
void renew(Record& player);

// Adds points to the player's score, which doesn't fall below 0. Returns by how much it has changed.
int64_t addScore(Record& player, int64_t points);
Board openBoard(GameServer& server);
// Returns a townsman's score, which grows through the season, or `std::nullopt` if they don't play.
std::optional<int64_t> getTownsmanScore(const GameServer& server, const std::string& rid);

BattleChessRules::Pool getPool(const Record& player);
// Adds a card of "AutoChessPVPLib" to those that the player owns. It isn't in the pool yet.
void giveCard(Record& player, const std::string& cardId);

}  // namespace BattleChessSeason
