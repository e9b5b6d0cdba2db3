/*
 * Pushes the view of the club's jump game and looks up that game's data in MiniGameSystem on each
 * call, so no second pointer to it can grow stale here.
 */
#pragma once

#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/model/clubMiniGame/ClubJumpGame.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "vosk/Actor.h"

// The way into the club's jump game, and its data.
class JumpSystem : public Actor {
 public:
  explicit JumpSystem(MiniGameSystem* manager) : _miniGameSystem(manager) {}

  ClubJumpGame* getClubGameJumpData() const {
    // The cast isn't checked: what is listed under kJump has to be a ClubJumpGame.
    return static_cast<ClubJumpGame*>(_miniGameSystem->getGameByType(MiniGameType::kJump));
  }
  void tryEnterByClub() { dispatch(ViewEvent(EVT_PUSH_VIEW, "JumpClubView")); }

 private:
  MiniGameSystem* _miniGameSystem;
};
