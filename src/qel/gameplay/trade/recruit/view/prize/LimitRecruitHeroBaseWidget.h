#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/trade/recruit/events/PrizeRecruitActivity.h"

// Base of the pages about an event's hero. The skill page also works without an event: then `heroId` says which hero is
// shown.
class LimitRecruitHeroBaseWidget : public BaseWidget {
 public:
  struct Options {
    Ref<PrizeRecruitActivity> activity;
    std::string heroId;
  };
  LimitRecruitHeroBaseWidget(Node* node, const Options& options);
  // Called when the player turns to the page.
  virtual void updateView() {}

 protected:
  void changeBG();
  void setupNameAndRare();

  const Ref<PrizeRecruitActivity> _activity;
  const std::string _heroId;
  const Value _hero;
};

// The page with a large picture of the hero.
class LimitRecruitHeroInfoWidget : public LimitRecruitHeroBaseWidget {
 public:
  using LimitRecruitHeroBaseWidget::LimitRecruitHeroBaseWidget;
  void setupView(const Value& = {}) override;
};
