#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class Clip;
class ListView;
class StageActivitySystem;

// The popup that shows what a sweep has brought, with a row for each ticket, and offers the same sweep again. Takes
// {`activity`, `point`, `difficult`, `fixedNum`, `costTicketNum`, `rewardTotalScore`, `extraArray`}.
class StageActivityWipeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override;

 private:
  void addRows();
  void bindButtons();
  // The steps of the animation, in their order.
  void fadeInRow(size_t index);
  void scrollToRow(size_t index);
  void playFinish();
  void endShow();
  // Calls `next` after `seconds`, or sooner if the player has tapped to hurry the animation.
  void after(float seconds, Callback<void()> next);

  void onClickClose();
  void onClickAgain();
  void sweep();

  Inject<StageActivitySystem> _stageSystem{this};
  Value _data;
  ListView* _list = nullptr;
  Clip* _finish = nullptr;
  float _speed = 1;
  bool _scrollToBottomEnd = false;
};
