#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class StageSystem;

// The popup at the end of a replay from a point's leaderboard. The player watches it again, or taps to go back to the
// leaderboard. The popup goes with its scene. Its data is {`params` {`rid`, `pointId`, `teamId`}}.
class StageRecordResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  // Called by the back key, and by a tap beside the popup.
  void close(const Value& data = {}) override;

 protected:
  void onDispose() override;

 private:
  void onClickReplay();

  Inject<StageSystem> _stageSystem{this};
  Value _params;
};
