#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeritageSystem;

// The form that is placed in a slot, with the way to its bonuses and to the other forms: {`hallId`, `slotId`}.
class HeritageInfoTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  Inject<HeritageSystem> _heritageSystem{this};
};
