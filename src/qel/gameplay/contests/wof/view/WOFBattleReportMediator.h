#pragma once

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/WOFPVEGame.h"

// The reports of the last fights, the newest first. Each fight can be replayed.
class WOFBattleReportMediator : public QelAreaViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void fillRow(Node* row, const WOFReport& report);

  Inject<WOFSystem> _wOFSystem{this};
};
