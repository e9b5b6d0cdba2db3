#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/rules/artifact/ArtifactKinds.h"

class DevelopSystem;

// A popup in which a graduate repeats the exam, which draws a new skill. Opened with {`kidUid`}. The server keeps the
// new skill beside the old one until the player saves it or gives it up.
class ArtifactKidRetakeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showSkills();
  void request(ArtifactKidRetakeType step);

  Inject<DevelopSystem> _developSystem{this};
  std::string _kidUid;
};
