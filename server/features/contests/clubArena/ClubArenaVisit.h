#pragma once

#include "server/core/Call.h"
#include "server/features/contests/clubArena/ClubArenaLadder.h"

// How every request of the club arena begins: the feature is open to him, and he stands in the running season.
struct ClubArenaVisit {
  explicit ClubArenaVisit(Call& call);

  // The call's `arenaType`.
  std::string requireTheme();
  // The same, while challenges are allowed.
  std::string requireOpenTheme();

  Call& call;
  ClubArenaLadder ladder;
};
