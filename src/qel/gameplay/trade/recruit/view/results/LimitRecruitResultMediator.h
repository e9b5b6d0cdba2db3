#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class ActivitySystem;
class DrawnCardsWidget;

// The popup with the result of a prize recruit's draw. Opens with {`activityId`, `drawId`, `rewards`, `invalid`:
// whether this draw can't be made again}.
class LimitRecruitResultMediator : public QelPopupViewMediator, public LeavingScreen {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override {}
  void onClickBack() override;

 private:
  void offerAgain();
  void onClickAgain();

  Inject<ActivitySystem> _activitySystem{this};
  std::string _activityId, _drawId;
  bool _isLast = false;
  DrawnCardsWidget* _cards = nullptr;
};
