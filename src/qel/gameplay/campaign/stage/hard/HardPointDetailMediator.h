#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/campaign/stage/model/HardStagePoint.h"

class BagSystem;
class StageBoxes;

// The popup of a hard point: what waits for each of its teams, the choice which begins, and its two rewards. {`point`}
class HardPointDetailMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}

 private:
  void showStars();
  void showHalf(int teamIndex);
  void showEnemies(Node* row, const Value& armyId);
  void setupReward(const char* type, const Value& rewards);
  void showRewardStates();
  void onClickBegin(int teamIndex);
  void onClickRules();
  void onClickClose();

  Inject<StageBoxes> _boxes{this};
  Inject<BagSystem> _bagSystem{this};
  HardStagePoint* _point = nullptr;
};
