#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeroLookups;
class StudyGroupSystem;

// The group's quality and level as they are when it opens, and the rules.
class StudyGroupRuleMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<HeroLookups> _heroLookups{this};
  Inject<StudyGroupSystem> _studySystem{this};
};
