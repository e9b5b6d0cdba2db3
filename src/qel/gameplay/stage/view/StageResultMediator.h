#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class StageSystem;

// How a stage battle ended: {`pointId`, `hasWon`, `isSettled`, `rewards`, `best` [{`heroId`, `damage`}]}.
class StageResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  // Leads on, whatever closes it.
  void close(const Value& data = {}) override;
  void onTouchMaskLayer() override {}

 private:
  void showFighters(const Value& fighters, bool hasWon);
  void showRewards(const Value& rewards);
  void fightAgain();

  Inject<StageSystem> _stageSystem{this};
  Value _result;
};
