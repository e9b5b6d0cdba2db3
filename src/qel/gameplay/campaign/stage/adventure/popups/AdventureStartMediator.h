#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class AdventureStagePoint;
class AdventureSystem;
class DevelopSystem;
class StageSystem;

// The popup before the fight with the adventure's next boss: both sides, and what a win brings.
class AdventureStartMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  AdventureStagePoint& getPoint() const;
  void showBoss();
  void showTeam();
  void onClickEmbattle();
  void onClickStart();

  Inject<StageSystem> _stageSystem{this};
  Inject<AdventureSystem> _adventureSystem{this};
  Inject<DevelopSystem> _developSystem{this};
};
