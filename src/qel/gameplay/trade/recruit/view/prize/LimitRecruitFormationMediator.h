#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The popup that shows the team which a prize recruit recommends, with its defenders in front. Opens with the
// `PrizeRecruitActivity`.
class LimitRecruitFormationMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
