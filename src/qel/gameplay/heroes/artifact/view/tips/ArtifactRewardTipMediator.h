#pragma once

#include "qel/assets/popups/BaseRewardBoxMediator.h"

class ArtifactSystem;

// A popup that shows one reward of an artifact's stage, and whether it can be taken. Opened with {`artifactId`,
// `rate`}.
class ArtifactRewardTipMediator : public BaseRewardBoxMediator {
 public:
  void setupView(const Value& data) override;

 private:
  Inject<ArtifactSystem> _artifactSystem{this};
};
