#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BagSystem;
class DevelopSystem;
class NewSchoolImprintItemModel;
class NewSchoolImprintSystem;

// A book's chords, and below them its awakening: {`schoolIndex`}.
class SchoolChordMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void addChordRow(int chord);
  void showAwakening();
  // Empty when only the price could be in its way.
  std::string describeAwakeObstacle() const;
  Value getAwakeCosts() const;
  void onClickAwaken();

  Inject<BagSystem> _bagSystem{this};
  Inject<DevelopSystem> _developSystem{this};
  Inject<NewSchoolImprintSystem> _imprintSystem{this};
  const NewSchoolImprintItemModel* _school = nullptr;
};
