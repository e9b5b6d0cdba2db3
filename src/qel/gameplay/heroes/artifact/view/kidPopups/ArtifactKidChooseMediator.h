#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ArtifactSystem;

// Which of the player's graduates shall be the partner of another's kid: {`babyUid`}. Closes with {`kidUid`}.
class ArtifactKidChooseMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<ArtifactSystem> _artifactSystem{this};
};
