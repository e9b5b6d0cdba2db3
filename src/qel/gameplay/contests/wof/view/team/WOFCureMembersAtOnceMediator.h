#pragma once

#include "foundation/Value.h"
#include "qel/assets/rows/CostLine.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"

// Cures all missing hit points of a team at once, for forage and diamonds: {`teamIndex`}.
class WOFCureMembersAtOnceMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refresh();
  void onClickSure();

  Inject<BagSystem> _bagSystem{this};
  Inject<WOFSystem> _wOFSystem{this};
  const WOFTeam* _team = nullptr;
  CostLineWidget* _cost = nullptr;
  Value _dosages;
};
