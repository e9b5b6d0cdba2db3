#pragma once

#include <string>

#include "qel/base/view/ViewEvents.h"
#include "qel/gameplay/events/miniGame/controller/MiniGameSystem.h"
#include "qel/gameplay/events/miniGame/model/MiniGameActivity.h"
#include "qel/rules/miniGame/MiniGameRules.h"
#include "vosk/Actor.h"

// The event of the bubble game.
class ProposalSystem : public Actor {
 public:
  explicit ProposalSystem(MiniGameSystem* manager) : _miniGameSystem(manager) {}

  // Returns null if the event isn't open.
  MiniGameActivity* getProposalActivity() const {
    return _miniGameSystem->getActivityByGameType(MiniGameType::kProposal);
  }
  // Returns the id of the event's present run; "" if it isn't open.
  std::string getActivityId() const { return getProposalActivity() ? getProposalActivity()->getId() : ""; }
  void tryEnterByActivity() { dispatch(ViewEvent(EVT_PUSH_VIEW, "ProposalView")); }

 private:
  MiniGameSystem* _miniGameSystem;
};
