#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// The popup for a skill that an event point has given, with its icon, name and effect. Its data is {`skillId`}.
class EventPointsGetBuffMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
};
