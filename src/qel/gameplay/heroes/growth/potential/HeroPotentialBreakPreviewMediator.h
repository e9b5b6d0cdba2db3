#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeroPotential;
class HeroPotentialSystem;

// A popup that tells what the break of each of a hero's potentials brings. Opened with {`heroId`}.
class HeroPotentialBreakPreviewMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;
  void didFinishEnterTransition(ViewTransitionType) override;

 private:
  Ref<Node> createPanel(const HeroPotential& potential);
  void onClickBackView();

  Inject<HeroPotentialSystem> _potentialSystem{this};
};
