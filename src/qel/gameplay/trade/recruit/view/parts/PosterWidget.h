#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class RecruitSystem;

// The hero whom the player wishes for, and whom the guaranteed draw brings. Arrows page through those on offer.
class PosterWidget : public BaseWidget {
 public:
  using BaseWidget::BaseWidget;
  void refreshView() override;

 protected:
  void userInject() override;

 private:
  std::string getShownHeroId() const;
  void turnPage(int step);
  void onClickWish();

  Inject<RecruitSystem> _recruitSystem{this};
  std::string _drawnHeroId;
};
