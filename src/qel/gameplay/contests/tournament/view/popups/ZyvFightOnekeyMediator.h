#pragma once

#include <deque>

#include "qel/base/view/QelPopupViewMediator.h"

// Shows what the boxes of several rounds held, row by row and ever more slowly.
class ZyvFightOnekeyMediator : public QelPopupViewMediator {
 public:
  // `data` holds {`serverData`}: the rewards of each round.
  void enterWithData(const Value& data) override;
  // Shows all remaining rows at once. If there are none, the popup closes.
  void onTouchMaskLayer() override;

 private:
  void addNextRow();
  void closeWith(std::string_view sound);

  Value _rewards;
  std::deque<int> _waitingRounds;
};
