#pragma once

#include "qel/rules/autoChess/BattleChessRules.h"
#include "server/world/Board.h"

// How a player stands in battle chess: "battleChess" of his record, with score, grade, pool and the day's matches.
namespace BattleChessSeason {

inline constexpr std::string_view kKey = "battleChess";
// Its sub id is the season.
inline constexpr int kBoard = 41900;

// Gives him his standing if he has none yet.
void open(Record& player);
// Carries it into today and into the present season. The season that he last played in pays by mail.
void renew(Record& player);

// Never below 0. Gives what it changed by.
int64_t addScore(Record& player, int64_t points);
Board openBoard(GameServer& server);
// It grows through the season; none for those who don't play.
std::optional<int64_t> getTownsmanScore(const GameServer& server, const std::string& rid);

BattleChessRules::Pool getPool(const Record& player);
// Of "AutoChessPVPLib"; it isn't in his pool yet.
void giveCard(Record& player, const std::string& cardId);

}  // namespace BattleChessSeason
