#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class LadderBanpick;
class LadderController;
class LadderMatchSystem;
class RTPVPController;

// The screen on which the two players of a ladder match pick their heroes in turn: the heroes to choose from in the
// middle, each side's picks beside them. When the player's time runs out, a random hero is picked.
class LadderBanpickMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;

 protected:
  void onDispose() override;

 private:
  bool isOwnTurn() const;
  void fillPool();
  void refresh();
  void showPicks(Node* side, const std::string& rid);
  void beginTurn();
  void tick(double seconds);
  void onHeroChosen(const Event& event);
  void onClickHero(const std::string& heroId);
  // Asks whether to surrender.
  void onClickBack() override;

  Inject<LadderController> _ladderController{this};
  Inject<LadderMatchSystem> _ladderMatchSystem{this};
  Inject<RTPVPController> _controller{this};
  Ref<LadderBanpick> _model;
  Ref<ScheduledTask> _timer;
  double _secondsLeft = 0;
  // True once the player has picked in this turn.
  bool _hasPicked = false;
};
