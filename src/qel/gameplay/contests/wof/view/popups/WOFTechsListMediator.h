#pragma once

#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"

// All techs, each with the countdown of its research.
class WOFTechsListMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();

  Inject<WOFSystem> _wOFSystem{this};
};
