#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class ArtifactSystem;
class BasisArtifact;
class Clip;
class RichText;

// The popup after a normal artifact has reached a new stage: details of the keepsake, the heroine, and a line of hers
// that is typed out. Opened with the artifact's id. It can't be closed before its clip has ended.
class UpArtifactResultMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void onTouchMaskLayer() override;

 private:
  void showPortraits(Clip& clip, const BasisArtifact& artifact);
  void showDetails(Clip& clip, const BasisArtifact& artifact);
  void prepareLine(Clip& clip, const Value& key);
  void typeLine();
  void onClipEnd();

  Inject<ArtifactSystem> _artifactSystem{this};
  RichText* _line = nullptr;
  bool _hasEnded = false;
};
