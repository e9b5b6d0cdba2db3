#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class DevelopSystem;
class NewSchoolImprintItemModel;
class NewSchoolImprintSystem;

// A popup with the chords of a school's book, and below them its awakening. Opened with {`schoolIndex`}.
class SchoolChordMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addChordRow(int chord);
  void showAwakening();
  // Returns "" if nothing but the price can be in the way.
  std::string describeAwakeObstacle() const;
  Value getAwakeCosts() const;
  void onClickAwaken();

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<NewSchoolImprintSystem> _imprintSystem{this};
  const NewSchoolImprintItemModel* _school = nullptr;
};
