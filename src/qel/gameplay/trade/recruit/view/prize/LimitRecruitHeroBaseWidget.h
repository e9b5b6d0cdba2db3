#pragma once

#include "qel/assets/widgets/BaseWidget.h"
#include "qel/gameplay/trade/recruit/events/PrizeRecruitActivity.h"

// Base of the pages that present a featured hero. Only the skill page can do without the event.
class LimitRecruitHeroBaseWidget : public BaseWidget {
 public:
  struct Options {
    Ref<PrizeRecruitActivity> activity;
    std::string heroId;
  };
  LimitRecruitHeroBaseWidget(Node* node, const Options& options);
  // It is shown again.
  virtual void updateView() {}

 protected:
  void changeBG();
  void setupNameAndRare();

  const Ref<PrizeRecruitActivity> _activity;
  const std::string _heroId;
  const Value _hero;
};

// The hero, large.
class LimitRecruitHeroInfoWidget : public LimitRecruitHeroBaseWidget {
 public:
  using LimitRecruitHeroBaseWidget::LimitRecruitHeroBaseWidget;
  void setupView(const Value& = {}) override;
};
