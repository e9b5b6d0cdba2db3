#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantSeason.h"

class BeautyPageantSystem;
class DevelopSystem;
class GoalListWidget;

// The steps of what the player gives in a round: {`crossId`, `roundId`}.
class BeautyPageantScoreRewardPopup : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void refreshView();
  void claim(int64_t step);

  Inject<BeautyPageantSystem> _system{this};
  Inject<DevelopSystem> _developSystem{this};
  Ref<BeautyPageantSeason> _season;
  std::string _roundId;
  GoalListWidget* _steps = nullptr;
};
