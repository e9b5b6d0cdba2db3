#pragma once

#include <string>

#include "engine/nodes/Node.h"
#include "foundation/Value.h"
#include "qel/gameplay/contests/pageant/view/parts/BeautyPageantScreen.h"

class BeautyPageantRound;

// The season's bracket, its dates and rules; after the contest also the final's fans.
class BeautyPageantScheduleMediator : public BeautyPageantScreen {
 public:
  void setupUIViewHierarchy(const Value& data) override;

 protected:
  void refreshView() override;

 private:
  void showRuleLines(bool isCross);
  void showRoundDates();
  void showSeason(bool isCross);
  // Gives its winner, if there is one.
  std::string showRound(Node* place, const BeautyPageantRound& round);
  void onClickFinalRank();
};
