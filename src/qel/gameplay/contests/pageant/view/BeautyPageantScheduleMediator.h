#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/view/parts/BeautyPageantScreen.h"

class BeautyPageantRound;

// The season's bracket, dates and rules. After the contest it leads to the final's fans, too.
class BeautyPageantScheduleMediator : public BeautyPageantScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void refreshView() override;

 private:
  void showRuleLines(bool isCross);
  void showRoundDates();
  void showSeason(bool isCross);
  // Shows a round. Returns the heroine who has won it, or "" if there is none.
  std::string showRound(Node* place, const BeautyPageantRound& round);
  void onClickFinalRank();
};
