#pragma once

// What the game server says of a request. The numbers of single features aren't listed here: each is a
// text key, and whoever handles one names it.
enum ResultCode : int {
  GS_SUCCESS = 0,

  GS_KickOut = 900001,
  GS_BATTLE_VERIFY_ERROR1,
  GS_BATTLE_VERIFY_ERROR2,
  GS_BATTLE_VERIFY_ERROR3,
  GS_ClubBossKilled,
  GS_CLUBBOSS_TEAM_ERROR,
  // The request doesn't make sense: no such operation, a field that is missing or of a wrong kind.
  GS_UNKNOWN_OPERATION,
  GS_WRONG_PARAMETERS,
  // The account's token isn't valid, or the player belongs to somebody else.
  GS_NOT_ALLOWED,
  GS_SERVER_ERROR,

  // Found on this side; no server sends them.
  GS_TIMEOUT = -1,
  GS_CONNECTION_LOST = -2,
};
