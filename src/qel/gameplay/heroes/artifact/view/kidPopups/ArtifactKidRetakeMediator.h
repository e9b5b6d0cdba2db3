#pragma once

#include "qel/base/view/QelPopupViewMediator.h"
#include "qel/rules/artifact/ArtifactKinds.h"

class DevelopSystem;

// A graduate sits its exam again: {`kidUid`}. The skill that it draws waits beside the old one until the player saves
// it or gives it up, also over a new login.
class ArtifactKidRetakeMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showSkills();
  void request(ArtifactKidRetakeType step);

  Inject<DevelopSystem> _developSystem{this};
  std::string _kidUid;
};
