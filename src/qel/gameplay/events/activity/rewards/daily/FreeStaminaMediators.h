#pragma once

#include "foundation/EventType.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/events/activity/rewards/daily/FreeStaminaActivity.h"
#include "qel/gameplay/events/activity/view/pages/BaseActivityMediator.h"

class BagSystem;

DEFINE_EVENT(EVT_FREESTAMINA_REFRESH);  // a meal was bought with diamonds

// The page of the canteen: the dishes with their hours.
class FreeStaminaMediator : public BaseActivityMediator {
 public:
  static constexpr const char* kLayout = "asset/ui/rewards/canteen.csb";
  void setupView(const Setup& setup) override;

 private:
  void layDish(size_t place);
  void showStates();
  void eat(size_t index);
  void warmUp(size_t index);

  Inject<BagSystem> _bagSystem{this};
};

// The popup that sells a missed meal for diamonds. Takes {`powerAmount`, `costNum`, `index`, `activityId`}.
class RecoverStaminaPopMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void onClickSure();

  Inject<ActivitySystem> _activitySystem{this};
  Inject<BagSystem> _bagSystem{this};
  Value _meal;
};
