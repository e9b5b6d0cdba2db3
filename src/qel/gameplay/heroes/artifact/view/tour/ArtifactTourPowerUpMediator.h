#pragma once

#include "qel/assets/popups/AlertUseItemMediator.h"

class DevelopSystem;

// One item fills the energy for tours. It sends one request at most: after a refusal it can only be closed.
class ArtifactTourPowerUpMediator : public AlertUseItemMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onClickOK() override;

 private:
  Inject<DevelopSystem> _developSystem{this};
  bool _hasAsked = false;
};
