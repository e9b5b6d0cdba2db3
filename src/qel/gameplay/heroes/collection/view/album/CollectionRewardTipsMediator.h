#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// What a team's stars earn: {`rewards`: three steps of {`star`, `reward`}, `name`, `curStarNum`}.
class CollectionRewardTipsMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

  // The bar's marks are the first step's stars, 15 and 20, whatever the later steps say.
  static float getFillPercent(int stars, int firstStepStars);

 private:
  void showStep(const Value& step, int stars);
};
