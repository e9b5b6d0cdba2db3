#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class PeakBattleSystem;

// Presents the player's new tier, higher or lower: {`callBack`}, called once when it closes.
class PeakBattleRankUpMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;
  void onTouchMaskLayer() override {}

 private:
  Inject<PeakBattleSystem> _system{this};
  Value::Function _callBack;
};
