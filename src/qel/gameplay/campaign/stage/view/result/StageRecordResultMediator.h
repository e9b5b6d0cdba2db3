#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class StageSystem;

// The end of a leaderboard's replay: watch it again, or tap to go back to the leaderboard. It goes with its scene.
// {`params` {`rid`, `pointId`, `teamId`}}
class StageRecordResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  // The back key and a tap beside it.
  void close(const Value& data = {}) override;

 protected:
  void onDispose() override;

 private:
  void onClickReplay();

  Inject<StageSystem> _stageSystem{this};
  Value _params;
};
