#pragma once

#include "qel/base/view/QelAreaViewMediator.h"

class StageSystem;

// The screen at which a new player arrives: the guide says hello and leads into the first battle.
class FirstFightMediator : public QelAreaViewMediator {
 public:
  void onRegister() override;

 private:
  void onClickFight();
  void onClickLater();

  Inject<StageSystem> _stageSystem{this};
};
