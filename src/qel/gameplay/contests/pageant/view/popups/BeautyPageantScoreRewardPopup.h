#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/contests/pageant/view/popups/PageantPopup.h"

class DevelopSystem;
class GoalListWidget;

// The rewards for what the player gives in a round, step by step: {`crossId`, `roundId`}.
class BeautyPageantScoreRewardPopup : public PageantPopup<QelPopupViewMediator> {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void refreshView() override;

 private:
  void claim(int64_t step);

  Inject<DevelopSystem> _developSystem{this};
  std::string _roundId;
  GoalListWidget* _steps = nullptr;
};
