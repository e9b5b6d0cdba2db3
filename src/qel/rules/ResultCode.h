#pragma once

// What the game server says of a request. Each number is also the key of the text that the player sees. Most codes that
// only one feature has aren't listed here: that feature names them, once.
enum ResultCode : int {
  GS_SUCCESS = 0,

  // Refusals that any feature may give.
  GS_TOO_LITTLE = 30001,
  GS_TAKEN_ALREADY = 30002,
  GS_NOT_OPEN = 30003,
  GS_NOT_USABLE = 30005,
  GS_NONE_LEFT_TODAY = 30006,
  GS_NO_SUCH_PLAYER = 30008,
  GS_NOT_DONE = 30009,
  GS_OWNED_ALREADY = 30010,
  GS_BAG_FULL = 30020,
  GS_NONE_LEFT = 30021,
  GS_COOLING_DOWN = 30022,
  GS_WRONG_TIME = 30023,
  GS_CLOCK_GOES_BACK = 30024,
  GS_NO_SUCH_MAIL = 30025,
  GS_NO_SUCH_REPORT = 30026,
  GS_WRONG_TEAM = 30027,

  GS_KickOut = 900001,
  GS_BATTLE_VERIFY_ERROR1,
  GS_BATTLE_VERIFY_ERROR2,
  GS_BATTLE_VERIFY_ERROR3,
  GS_ClubBossKilled,
  GS_CLUBBOSS_TEAM_ERROR,
  // The request doesn't make sense: no such operation, a field that is missing or of a wrong kind.
  GS_UNKNOWN_OPERATION,
  GS_WRONG_PARAMETERS,
  // The sender has no right to this: the account's token isn't valid, for example, or the player belongs to somebody
  // else. Battle rooms also answer so to a message at the wrong time.
  GS_NOT_ALLOWED,
  GS_SERVER_ERROR,

  // Set by the game itself; no server sends them.
  GS_TIMEOUT = -1,
  GS_CONNECTION_LOST = -2,
};
