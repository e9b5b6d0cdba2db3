#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// A popup about what a team's stars earn. Opened with {`rewards`: three steps of {`star`, `reward`}, `name`,
// `curStarNum`}.
class CollectionRewardTipsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

  // Returns how far the bar is filled, in percent. The bar has marks at `firstStepStars`, at 15 and at 20 stars,
  // whatever the later steps ask for.
  static float getFillPercent(int stars, int firstStepStars);

 private:
  void showStep(const Value& step, int stars);
};
