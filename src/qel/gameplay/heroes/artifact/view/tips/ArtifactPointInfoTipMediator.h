#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class BasisArtifactPoint;
class DevelopSystem;

// A popup that tells what a point gives now and at its next level. Opened with {`artifactId`, `pointId`}.
class ArtifactPointInfoTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void showAttributes(const BasisArtifactPoint& point);
  void showRarity(const std::string& effectId);
  void onCloseAsked() { close(); }

  Inject<DevelopSystem> _developSystem{this};
};
