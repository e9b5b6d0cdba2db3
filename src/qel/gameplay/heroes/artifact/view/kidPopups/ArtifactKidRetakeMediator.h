#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/rules/artifact/ArtifactKinds.h"

class DevelopSystem;

// A popup in which a graduate sits the exam again. Opened with {`kidUid`}. The skill that this draws waits beside the
// old one until the player saves it or gives it up, even over a new login.
class ArtifactKidRetakeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showSkills();
  void request(ArtifactKidRetakeType step);

  Inject<DevelopSystem> _developSystem{this};
  std::string _kidUid;
};
