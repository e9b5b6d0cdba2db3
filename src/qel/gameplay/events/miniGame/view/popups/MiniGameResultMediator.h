#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// How a run has ended: {`score`, `best`: that before it} or {`stars`}, and {`rewards`}. "Again" closes it with
// {`again`}.
class MiniGameResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  // The player may still be tapping when it opens.
  void onTouchMaskLayer() override {}

 private:
  void showScore(int64_t score, int64_t best);
  void showStars(int stars);
};
