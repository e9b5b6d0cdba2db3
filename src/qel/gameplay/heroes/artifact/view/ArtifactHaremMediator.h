#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class ArtifactSorvane;
class ArtifactSystem;

// The Hall of Companions: the heroines of the special artifacts. Those who haven't entered it yet are shadows. Opened
// with {`closeBackView`, `closeBackData`, `lightHeroId`}, each optional; `lightHeroId` is a heroine who has just
// entered.
class ArtifactHaremMediator : public QelAreaViewMediator, public LeavingScreen {
 public:
  void enterWithData(const Value& data) override;
  void didFinishLaunching(ViewTransitionType) override;
  void onClickBack() override;

 private:
  void showHeroine(const ArtifactSorvane& artifact);

  Inject<ArtifactSystem> _artifactSystem{this};
  Value _data;
};
