#pragma once

#include "foundation/Value.h"
#include "qel/battle/view/BattleDelegate.h"

class DualPlayerBattleSession;
class RTPVPController;

// Sees a real-time battle to its end. Its handler gets {`winner`, `reason`, `detail`} once the battle has been shown
// and the battle server has told its result, or has been silent for too long.
class RTPVPDelegate : public BattleDelegate {
 public:
  using ResultHandler = Callback<void(const Value& result)>;

  RTPVPDelegate(std::string playerId, RTPVPController& controller, ResultHandler onResult);
  ~RTPVPDelegate() override;

  const std::string& getMainPlayerId() const { return _playerId; }
  void onBattleFinished(BattleMainMediator& sender, const FinishRecord& finish) override;
  // Called when the player takes the way out that the battle screen offers if nothing follows the battle.
  void onLeavingBattle(BattleMainMediator& sender) override;

 private:
  void tellResult();

  std::string _playerId;
  WeakRef<RTPVPController> _controller;
  ResultHandler _onResult;
};
