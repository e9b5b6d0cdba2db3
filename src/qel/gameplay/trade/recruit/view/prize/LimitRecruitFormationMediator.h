#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The team that a prize recruit recommends, on its places: defenders in front. Its data is the event's record.
class LimitRecruitFormationMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
