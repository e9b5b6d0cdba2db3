#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ActivitySystem;
class LimitRecruitCharacterWidget;
class LimitRecruitHeroInfoWidget;
class LimitRecruitHeroSkillWidget;

// The popup with three pages about the hero of a prize recruit. Opens with {`activityId`}.
class LimitRecruitHeroMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showPage(int tab);

  Inject<ActivitySystem> _activitySystem{this};
  LimitRecruitHeroInfoWidget* _info = nullptr;
  LimitRecruitHeroSkillWidget* _skills = nullptr;
  LimitRecruitCharacterWidget* _character = nullptr;
};
