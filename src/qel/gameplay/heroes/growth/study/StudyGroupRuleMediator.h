#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeroSystem;
class StudyGroupSystem;

// The group's quality and level as they are when it opens, and the rules.
class StudyGroupRuleMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<HeroSystem> _heroSystem{this};
  Inject<StudyGroupSystem> _studySystem{this};
};
