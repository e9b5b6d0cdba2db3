#pragma once

// What the game's connection and the server agree on. Each message is JSON:
//   question  {op, seq, params}
//   answer    {seq, resCode, data, d, del, stateId}
//   push      {push, stateId, ...}; the `stateId` grows from push to push, and an answer has that of the last one
//   before
// `seq` counts the questions of a session from 1. After a broken connection the open ones are sent
// again with their old `seq`, and the server repeats an answer that it has given already.
namespace ServerProtocol {

// First message of a connection: {token, zone, session, resume, stateId}. A session begins with a login and
// lives on over reconnects; those set `resume`, and the last `stateId` that the game has heard: the server repeats
// the pushes after it. Answered with {time, utcOffset, battleVersion}: the heartbeat's, by how many seconds the
// server's days are ahead of UTC's, UTC+8 where it says nothing, and which battles it fights (BattleVersion.h).
inline constexpr int kLogin = 1;
// Refuses to go on with a session that a later login of the same account has ended.
inline constexpr int kLoggedInElsewhere = 900011;
// Answered with {time}, the server's time in milliseconds.
inline constexpr int kHeartbeat = 2;

// The two above don't count as questions of the session.
inline constexpr int kLoginSeq = 0;
inline constexpr int kHeartbeatSeq = -1;

// The player's data: {rid, token, baseInfo}. Ties the session to that player.
inline constexpr int kPlayerData = 10001;
// Asks nothing: like every answer, its answer brings what has changed of the player.
inline constexpr int kPlayerChanges = 42310;

}  // namespace ServerProtocol
