#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeroLookups;
class StudyGroupSystem;

// A popup with the study group's present quality and level, and its rules.
class StudyGroupRuleMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<HeroLookups> _heroLookups{this};
  Inject<StudyGroupSystem> _studySystem{this};
};
