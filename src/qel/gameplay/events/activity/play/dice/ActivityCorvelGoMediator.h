/*
 * Declares the screen that ties the walk's parts together: the activity holds the numbers, the
 * board moves the piece, and the track shows the boxes. The screen keeps no count of its own, but
 * reads rolls and laps through `getDice`. The board, track and die pointers are null until they
 * are set.
 */
#pragma once

#include "qel/gameplay/events/activity/play/dice/CorvelGoActivity.h"
#include "qel/gameplay/events/activity/view/screens/ActivityAreaMediator.h"

class BagSystem;
class Clip;
class CorvelGoBoardWidget;
class CorvelGoTrackWidget;

// The screen of the dice walk: the board, the die, how often it can still be rolled, and the track of boxes.
class ActivityCorvelGoMediator : public ActivityAreaMediator {
 public:
  ActivityCorvelGoMediator() : ActivityAreaMediator({"CORVELGO"}) {}
  std::string getMusicId() const override;

 protected:
  void setupView() override;
  std::string_view getEndText() const override { return "CorvelGO_Tips_8"; }

 private:
  CorvelGoActivity& getDice() const { return getActivity<CorvelGoActivity>(); }
  void showTheme();
  void showRuleTexts();
  void bindButtons();
  void startTimer();
  void createDie();
  void onDoActivityCallBack(const Event& event);
  void onActivityResetCallBack() { refreshConsume(); }

  void onClickDoActivity();
  void refreshDiceNum(const Value& rewards);
  void endWalk(const Value& rewards);
  void refreshConsume();
  // Shows one roll fewer than the activity holds, without changing the activity: with 5 rolls left
  // it shows 4. `refreshConsume` takes no such step.
  void refreshConsumeClick() { showPlays(getDice().getLastTime() - 1); }
  void showPlays(int plays);

  void onClickRule();
  void onClickReward();
  void onClickBuyTime();
  void checkCost();
  void checkExchange();

  Inject<BagSystem> _bagSystem{this};
  CorvelGoBoardWidget* _board = nullptr;
  CorvelGoTrackWidget* _track = nullptr;
  Clip* _die = nullptr;
};
