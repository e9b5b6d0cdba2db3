#pragma once

// What the game and the battle server of real-time battles agree on. Messages have the form of ServerProtocol.h; every
// question but the heartbeat also carries the player's id as `rid`, a push its content as `data`.
// A connection begins with ServerProtocol::kLogin {token, isResuming}; a game that resumes is told what it has missed.
namespace BattleServerProtocol {

// Questions of the game.
inline constexpr int kConfirm = 1000;  // {frame, info}: all up to this frame has arrived
inline constexpr int kJoin = 1001;     // {team, roomId, type}
inline constexpr int kLeave = 1002;
inline constexpr int kReady = 1004;
inline constexpr int kOperate = 1005;  // {msg, args, frame, id, player}
inline constexpr int kFinish = 1006;   // {result, reason, checksum}: the battle has ended in the game
inline constexpr int kEmoji = 1007;    // {emoji}: one of "RealTimeFight_Emojis"

// Pushes of the server.
inline constexpr int kMatch = 2001;
inline constexpr int kFrame = 2003;      // {frameDatas: [{frame, ops}]}
inline constexpr int kResult = 2004;     // {resultData: {winner, reason, detail}}
inline constexpr int kShowEmoji = 2005;  // {player, emoji}

// Every so many frames the game and the server both note a checksum of their battle. `kConfirm` sends the game's in
// `info`, under a key such as "sum_400" for frame 400.
inline constexpr int kCheckpointFrames = 100;
inline constexpr const char* kChecksumPrefix = "sum_";

}  // namespace BattleServerProtocol
