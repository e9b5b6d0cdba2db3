#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class DrawnCardsWidget;
class RecruitPage;
class RecruitPool;

// What a draw for diamonds brought: {`mediator`: the page that drew, `rewards`, and `recruitId` or `activityId` and
// `drawCardType`}. "Again" closes it, and lets the page draw.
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
