#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class StageSystem;

// The popup with what a sweep has brought, win by win. Its data is {`wipes`, `point`: only if all wins are of one
// point, `wipeTarget` {`id`: the item for which the player sweeps, `count`: how many they have now, `getCount`: how
// many the sweep has brought}}.
class StageWipeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  void fillRow(Node* row, int index);
  void showTarget(const Value& target);

  Inject<DevelopSystem> _developSystem{this};
  Inject<StageSystem> _stageSystem{this};
  Value _wipes;
  bool _isOnePoint = false;
};
