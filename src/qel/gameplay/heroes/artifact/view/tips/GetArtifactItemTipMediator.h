#pragma once

#include "qel/base/view/QelPopupViewMediator.h"

// Feed from a star box flies to the map's button of the heroines: {`amount`}. It closes by itself.
class GetArtifactItemTipMediator : public QelPopupViewMediator {
 public:
  void enterWithData(const Value& data) override;

 private:
  Vec2 findButton();
};
