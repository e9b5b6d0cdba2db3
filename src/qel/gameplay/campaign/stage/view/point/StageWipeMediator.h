#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class DevelopSystem;
class StageSystem;

// What a sweep brought, win by win: {`wipes`, `wipeTarget` {`id`, `count`, `getCount`}}.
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
