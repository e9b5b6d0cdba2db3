#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/campaign/stage/controller/StageSystem.h"

class BagSystem;
class LuaTableView;

// The popup of the elite raid: all points that can be swept, and one button that uses up all their wins of today.
class StageSuperWipeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void fillRow(Node* row, const BaseStagePoint& point);
  void showCost();
  void onClickSweep();
  void onWiped(const Event& event);

  Inject<StageSystem> _stageSystem{this};
  Inject<BagSystem> _bagSystem{this};
  std::vector<const BaseStagePoint*> _points;
  LuaTableView* _list = nullptr;
};
