#pragma once

#include "qel/base/view/QelAreaViewMediator.h"
#include "qel/utils/LeavingScreen.h"

class ArtifactSorvane;
class ArtifactSystem;

// The Hall of Companions: the heroines of the special artifacts, shadows until they are activated.
// {`closeBackView`, `closeBackData`, `lightHeroId`: she has just come}, all optional.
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
