#include "qel/gameplay/campaign/eventPoint/view/FlowerpotWidget.h"

#include "qel/assets/rows/Countdown.h"
#include "qel/base/text/Strings.h"
#include "qel/gameplay/campaign/eventPoint/model/EventPointKinds.h"
#include "qel/gameplay/player/bag/controller/BagSystem.h"
#include "qel/utils/qelAudio.h"
#include "qel/utils/toast/ToastEvent.h"

const FlowerpotEventPoint& FlowerpotWidget::getPot() const {
  return static_cast<const FlowerpotEventPoint&>(getPointData());
}

void FlowerpotWidget::refreshView() {
  EventPointWidget::refreshView();
  const FlowerpotEventPoint& pot = getPot();
  const bool isGrowing = pot.isPlanted() && pot.getSecondsLeft() > 0;
  child("body.sprout")->setVisible(isGrowing);
  child("body.flower")->setVisible(pot.isPlanted() && !isGrowing);
  child("red_point")->setVisible(pot.isRipe());
  child("time")->setVisible(isGrowing);
  if (isGrowing) setText("time.txt", Countdown::describe(pot.getSecondsLeft()));
}

void FlowerpotWidget::onTap() {
  const FlowerpotEventPoint& pot = getPot();
  if (pot.isPlanted() && pot.getSecondsLeft() > 0) return void(dispatch(ShowTipEvent(Strings::get("50707"))));
  if (!pot.isPlanted() && !_bagSystem->checkCostsEnough(Value::list({pot.getSeedData()})))
    return void(dispatch(ShowTipEvent(Strings::get("EventPoint_NoSeed"))));
  qelAudio::play("Se_Effect_Pots");
  trigger();
}
