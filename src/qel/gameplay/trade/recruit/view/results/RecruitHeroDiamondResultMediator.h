#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class DrawnCardsWidget;
class RecruitPage;
class RecruitPool;

// The screen with the result of a diamond draw. "Again" closes it and lets the page draw. Opens with {`mediator`: the
// `RecruitPage` that has drawn, `rewards`}, and {`recruitId`} or {`activityId`, `drawCardType`}.
class RecruitHeroDiamondResultMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;
  void onClickBack() override;

 private:
  RecruitPool* findPool() const;
  void offerAgain();
  void leave();
  void onClickAgain();

  Value _draw;
  WeakRef<RecruitPage> _page;
  DrawnCardsWidget* _cards = nullptr;
};
