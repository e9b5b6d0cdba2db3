#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// An entrant's card, with their heroes for the rounds that the layout has a place for.
class ZyvPlayInfoMediator : public QelPopupViewMediator {
 public:
  // `data` holds {`zyvPlayer`, `isMe`}.
  void enterWithData(const Value& data) override;
};
