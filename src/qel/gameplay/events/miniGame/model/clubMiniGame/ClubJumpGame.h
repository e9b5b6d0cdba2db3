/*
 * Adds typed access to a club game's level, on top of the shared counters and scores.
 */
#pragma once

#include "foundation/Value.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/BasicClubGame.h"
#include "qel/gameplay/events/miniGame/model/gamePoint/JumpPoint.h"

class ClubJumpGame : public BasicClubGame {
 public:
  using BasicClubGame::BasicClubGame;

  const Value& getItemLimit() const { return getMaxReward(); }
  /* The cast is unchecked, so the level made for this game type must be a `JumpPoint`. */
  const JumpPoint& getJumpPoint() const { return *static_cast<const JumpPoint*>(getPoint()); }
};
