#pragma once

#include "engine/stage/Scheduler.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class DevelopSystem;
class LadderMatchSystem;

// The screen of the search for a rival. Once a rival is found, both players are shown for a moment, and the match moves
// to the battle server.
class LadderMatchMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  void onRegister() override;
  void adjustLayout(const LayoutFrame& frame) override;
  // If `match` holds {`rival`, `battleRoom`}, the player goes back into that match at once.
  void enterWithData(const Value& match) override;

 protected:
  void onDispose() override;

 private:
  void startClock();
  void tick();
  void showSearch(bool isSearching);
  void onFound(const Event& event) { enterMatch(event.getData(), kRivalShownMs); }
  void enterMatch(const Value& match, double delayMs);
  void onFailed(const Event& event);
  void onCancelled() { dismiss(); }
  void onClickBack() override;

  static constexpr double kRivalShownMs = 2000;
  Inject<DevelopSystem> _developSystem{this};
  Inject<LadderMatchSystem> _ladderMatchSystem{this};
  Ref<ScheduledTask> _timer, _entering;
  int _seconds = 0;
};
