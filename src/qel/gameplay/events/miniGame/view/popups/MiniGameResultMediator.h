#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The popup that shows how a run has ended. Takes {`score`, `best`: the best score before the run} or {`stars`}, and
// {`rewards`}. The button "Again" closes it with {`again`}.
class MiniGameResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  // A tap beside the popup doesn't close it, since the player may still be tapping when it opens.
  void onTouchMaskLayer() override {}

 private:
  void showScore(int64_t score, int64_t best);
  void showStars(int stars);
};
