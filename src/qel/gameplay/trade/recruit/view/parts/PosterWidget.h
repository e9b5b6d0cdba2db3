#pragma once

#include "qel/assets/widgets/BaseWidget.h"

class RecruitSystem;

// The hero whom the player wishes for, and who comes when a hero is guaranteed. With the arrows players look at the
// others whom they can choose.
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
