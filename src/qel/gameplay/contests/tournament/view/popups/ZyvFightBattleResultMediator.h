#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// One word after a replay; a tap leads back to where the replay was begun.
class ZyvFightBattleResultMediator : public QelPopupViewMediator {
 public:
  // {`isPass`, `record`}
  void enterWithData(const Value& data) override;
  // A tap beside it and the back key both come here.
  void close(const Value& data = {}) override;

 private:
  Value _record;
};
