#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/contests/wof/controller/WOFSystem.h"
#include "qel/gameplay/contests/wof/model/WOFScheduleTask.h"
#include "qel/gameplay/contests/wof/model/WOFTechItem.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"

// What a tech does now and at its next level, and its research. Opened with the `WOFTechItem`.
class WOFUpTechGradeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  const WOFScheduleTask* getTask() const {
    return _wOFSystem->getCurrentWOFGame().getWOFTaskBook().getTechTaskByTechId(_tech->getId());
  }
  void refresh();
  void showEffects();
  void showPanels();
  // Returns why the research can't begin, or "" if it can.
  std::string findUpgradeProblem() const;
  void onClickUpgrade();
  void onClickSpeedUp();
  void onClickCancel();

  Inject<BagSystem> _bagSystem{this};
  Inject<WOFSystem> _wOFSystem{this};
  Ref<WOFTechItem> _tech;
  bool _hasResources = true;
};
