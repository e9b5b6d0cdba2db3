#pragma once

#include "qel/gameplay/contests/tournament/view/pages/ZyvPageMediator.h"
#include "qel/gameplay/contests/tournament/view/parts/ZyvBracketWidget.h"

// The bracket while the finals run.
class ZyvFightFinalMediator : public ZyvPageMediator {
 public:
  void setupView(const Value& data) override;

 private:
  void fillBracket() { _bracket->show(getHeat()); }
  void showTime();

  ZyvBracketWidget* _bracket = nullptr;
};
