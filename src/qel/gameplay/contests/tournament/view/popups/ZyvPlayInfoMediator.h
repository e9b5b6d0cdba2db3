#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// An entrant's card, and his heroes for the rounds that its layout has a place for.
class ZyvPlayInfoMediator : public QelPopupViewMediator {
 public:
  // {`zyvPlayer`, `isMe`}
  void enterWithData(const Value& data) override;
};
