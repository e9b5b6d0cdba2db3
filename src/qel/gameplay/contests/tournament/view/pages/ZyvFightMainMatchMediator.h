#pragma once

#include "qel/gameplay/contests/tournament/view/pages/ZyvPageMediator.h"

namespace kZyvMainMatchType {
enum : int { kApply = 1, kFristMatch, kFinalMatch, kShow };
}

// Shows the page of the heat's phase, anew with each refresh.
class ZyvFightMainMatchMediator : public ZyvPageMediator {
 public:
  void setupView(const Value& data) override;

 private:
  void showPhase();
  void onApplied();

  int _shown = 0;
};
