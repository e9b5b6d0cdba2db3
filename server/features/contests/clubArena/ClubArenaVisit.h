#pragma once

#include "server/core/Call.h"
#include "server/features/contests/clubArena/ClubArenaLadder.h"

// The beginning of every request of the club arena. The constructor refuses the call if the player can't use the club
// arena yet, and prepares the player for the running season.
struct ClubArenaVisit {
  explicit ClubArenaVisit(Call& call);

  // Returns the theme that the call names by `arenaType`. Refuses the call if the season doesn't have it.
  std::string requireTheme();
  // Like `requireTheme`, but also refuses the call unless fights are allowed now.
  std::string requireOpenTheme();

  Call& call;
  ClubArenaLadder ladder;
};
