#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Tells that a feature has opened, and then sends its picture to where the player finds it: {`systemData` (its
// record of "UnlockSystem"), `targetNode`, if it has a place on this screen}.
class NewSystemMediator : public QelPopupViewMediator {
 public:
  void onRegister() override;
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override { leave(); }
  void close(const Value& data = {}) override;

 private:
  void leave();

  WeakRef<Node> _target;
  bool _isLeaving = false;
};
