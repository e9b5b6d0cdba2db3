#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Shows whether a replayed battle was won. A tap leads back to where the replay was begun.
class ZyvFightBattleResultMediator : public QelPopupViewMediator {
 public:
  // `data` holds {`isPass`, `record`}.
  void enterWithData(const Value& data) override;
  // Called by a tap beside the popup and by the back key, too.
  void close(const Value& data = {}) override;

 private:
  Value _record;
};
