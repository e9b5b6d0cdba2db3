#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeritageSystem;

// A popup about the form that is placed in a slot, with buttons for the slot's bonuses and for other forms. Opened with
// {`hallId`, `slotId`}.
class HeritageInfoTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void close(const Value& data = {}) override;

 private:
  Inject<HeritageSystem> _heritageSystem{this};
};
