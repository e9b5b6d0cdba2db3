#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/campaign/stage/model/HardStagePoint.h"

class BagSystem;
class StageBoxes;

// The popup of a hard point: the enemies for each of its two teams, the choice which team begins, and the point's two
// rewards. Its data is {`point`}.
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
