#pragma once

#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/WOFTeam.h"
#include "qel/rules/wof/WOFCell.h"
#include "qel/rules/wof/WOFKinds.h"

// Shows a team and what awaits it, before the team sets out: {`startOffType`, `teamIndex`, `srcLogic`, `target`}.
class WOFStartOffConfirmMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showTarget();
  void showWay(const WOFTeam& team, WOFCell source);
  void onClickGo();

  Inject<WOFSystem> _wOFSystem{this};
  StartOffType _type = StartOffType::kExpedition;
  int _teamIndex = 0;
  WOFCell _target;
};
