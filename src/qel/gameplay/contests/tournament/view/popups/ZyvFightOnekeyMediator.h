#pragma once

#include <deque>

#include "qel/base/view/QelPopupViewMediator.h"

// What the boxes of several rounds held, row by row and ever more slowly.
class ZyvFightOnekeyMediator : public QelPopupViewMediator {
 public:
  // {`serverData`}: round to rewards.
  void enterWithData(const Value& data) override;
  // Shows all rows at once while some are still to come.
  void onTouchMaskLayer() override;

 private:
  void addNextRow();
  void closeWith(std::string_view sound);

  Value _rewards;
  std::deque<int> _waitingRounds;
};
