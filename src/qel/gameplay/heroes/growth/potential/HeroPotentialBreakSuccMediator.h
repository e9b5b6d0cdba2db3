#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

class HeroPotentialSystem;

// The popup after a successful break: at the left the potential, at the right its skill. Opened with {`heroId`,
// `index`}.
class HeroPotentialBreakSuccMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  void setEnterView();

  Inject<HeroPotentialSystem> _potentialSystem{this};
};
