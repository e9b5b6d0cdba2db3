#pragma once

#include <string>

#include "foundation/Value.h"
#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/contests/pageant/model/BeautyPageantSeason.h"

class BeautyPageantSystem;
class RedPoint;

// The main screen's five buttons: rank rewards, score rewards, schedule, rules and throne.
class BeautyPageantButtonBarWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  // `data` holds {`crossId`}.
  void setupData(const Value& data);
  void refreshView() override;

 private:
  void onClickReward();
  void onClickScore();
  void onClickSchedule();
  void onClickRule();
  void onClickThrone();
  Value describeRound() const;

  Inject<BeautyPageantSystem> _system{this};
  Ref<BeautyPageantSeason> _season;
  std::string _crossId;
  RedPoint* _scoreDot = nullptr;
};
