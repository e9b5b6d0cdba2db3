#pragma once

#include "qel/assets/popups/AlertUseItemMediator.h"

class DevelopSystem;

// A popup to fill the energy for tours with one item. It sends one request at most: if the server refuses that, the
// popup can only be closed.
class ArtifactTourPowerUpMediator : public AlertUseItemMediator {
 public:
  void enterWithData(const Value& data) override;

 protected:
  void onClickOK() override;

 private:
  Inject<DevelopSystem> _developSystem{this};
  bool _hasAsked = false;
};
