#pragma once

#include <string>
#include <vector>

#include "foundation/Value.h"
#include "qel/rules/autoChess/ChessCard.h"

enum class BattleChessPvpMatch { kIdle = 1, kMatching, kConnectingPvp, kInBattle };
enum class BattleChessPvpCardPool { kIdle = 0, kIn };
enum class BattleChessPvpCardState { kIdle = 0, kFight };
enum class BattleChessCancelType { kByPlayer = 1, kTimeOut };
enum class BattleChessPhase { kLoading, kPlanning, kClashing, kOver };

// What game and server agree on around a match of four players.
namespace BattleChessRules {

inline constexpr size_t kPlayerCount = 4;
inline constexpr int kHeartbeatSeconds = 5;

// Returns the record of "AutoChessPVPGrade" whose range has the score, or the last record if none has.
const Value& findGrade(int64_t score);

// The cards that a player takes into a match: ids of "AutoChessPVPLib".
using Pool = std::vector<std::string>;
size_t getPoolSize();
// True if the pool has `getPoolSize` different cards, and enough of each level.
bool isPoolValid(const Pool& pool);
Pool getStartingPool();
ChessDeck makeDeck(const Pool& pool);

// How long the game shows a clash: its opening, each meeting of two cards, and its end. The match's room on the server
// waits as long.
inline constexpr int kClashOpeningMs = 1200, kMeetingMs = 700, kClashClosingMs = 2000;

}  // namespace BattleChessRules

// Pushes of the game server.
namespace BattleChessPush {
inline constexpr int kMatchNotify = 7380;  // {ip, port, roomId, gameModelID, infos}
inline constexpr int kMatchError = 7381;
inline constexpr int kBattleResult = 7382;
inline constexpr int kLoadChange = 7383;  // {rid}
}  // namespace BattleChessPush

// Messages to and from a match's room on the battle server. A move also carries the `round` for which it is meant, and
// a `moveId` that counts up, so that a move that is sent again after a broken connection is made only once. Places
// count from 0.
namespace BattleChessProtocol {

inline constexpr int kJoin = 41950;   // {roomId}
inline constexpr int kBuy = 41951;    // {index}; answers {compound}
inline constexpr int kSell = 41952;   // {index, state: a BattleChessPvpCardState, for hand or slots}
inline constexpr int kField = 41953;  // {index}
inline constexpr int kMove = 41954;   // {index, to}
inline constexpr int kRefresh = 41955;
inline constexpr int kLevelUp = 41956;
inline constexpr int kLock = 41957;  // {isLock}
inline constexpr int kReady = 41958;
inline constexpr int kLeave = 41959;
// Only for players with the right to the developer console.
inline constexpr int kAddGold = 41960;
inline constexpr int kAddCard = 41961;  // {chessId}; answers {chessId, compound}

inline constexpr int kStart = 7390;
// {phase, round, leftMs, lastMoveId, seat, players: [{rid, lives, place, isReady, isAway, slots}]}
inline constexpr int kState = 7391;
// {clashes: [{isAgainstCopy, sides: [{rid, cards, powers, livesLost}], meetings: [{cards, powersLeft}]}]}
inline constexpr int kClashes = 7392;

}  // namespace BattleChessProtocol
