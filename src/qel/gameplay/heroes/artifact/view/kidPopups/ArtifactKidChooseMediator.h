#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ArtifactSystem;

// A popup to choose one of the player's graduates as the partner of another player's kid. Opened with {`babyUid`},
// closes with {`kidUid`}.
class ArtifactKidChooseMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Inject<ArtifactSystem> _artifactSystem{this};
};
