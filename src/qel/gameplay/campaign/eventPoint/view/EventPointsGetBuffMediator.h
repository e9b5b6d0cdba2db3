#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// A skill that an event point has given: its icon in the light, its name and its effect. {`skillId`}
class EventPointsGetBuffMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
