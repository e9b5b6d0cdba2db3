#pragma once

#include "qel/assets/widgets/ButtonWidgets.h"
#include "qel/gameplay/contests/tournament/view/pages/ZyvPageMediator.h"

// The poster of the next heat, and the player's ten heroes once the player has applied.
class ZyvFightApplyMediator : public ZyvPageMediator {
 public:
  void setupView(const Value& data) override;

 private:
  void showPrizes();
  void showEntry();
  void showCountdown();
  void onClickApply();

  ButtonWidget* _applyButton = nullptr;
};
