#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class PeakBattleSystem;

// Shows how a fight has changed the score. Its data are the numbers of the battle's push and `reward`. Closing it leads
// to the main scene.
class PeakBattleResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;
  void onTouchMaskLayer() override {}

 private:
  void showScoreLines(const Value& data);
  void createRewardsInfo(const Value& rewards, Node* parent);
  void playEntrance(bool hasWon);
  void onViewClose();

  Inject<PeakBattleSystem> _system{this};
};
